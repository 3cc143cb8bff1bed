#include "OggFile.h"

#include "Synthesiser.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace sounds
{

namespace
{

constexpr float Quality = 0.3f;

struct Encoder
{
    Encoder()
    {
        vorbis_info_init(&Info);
        if (vorbis_encode_init_vbr(&Info, 1, SampleRate, Quality) != 0)
            throw std::runtime_error("the Vorbis encoder refuses its settings");
        vorbis_comment_init(&Comment);
        vorbis_analysis_init(&State, &Info);
        vorbis_block_init(&State, &Block);
        ogg_stream_init(&Stream, 1); // the same number every time: the same recipe gives the same file
    }
    ~Encoder()
    {
        ogg_stream_clear(&Stream);
        vorbis_block_clear(&Block);
        vorbis_dsp_clear(&State);
        vorbis_comment_clear(&Comment);
        vorbis_info_clear(&Info);
    }

    vorbis_info Info;
    vorbis_comment Comment;
    vorbis_dsp_state State;
    vorbis_block Block;
    ogg_stream_state Stream;
};

void WritePage(std::ofstream& file, const ogg_page& page)
{
    file.write(reinterpret_cast<const char*>(page.header), page.header_len);
    file.write(reinterpret_cast<const char*>(page.body), page.body_len);
}

} // namespace

void WriteOggFile(const std::filesystem::path& path, std::span<const float> samples)
{
    std::ofstream file(path, std::ios::binary);
    Encoder encoder;
    ogg_packet packets[3];
    vorbis_analysis_headerout(&encoder.State, &encoder.Comment, &packets[0], &packets[1], &packets[2]);
    for (ogg_packet& packet : packets)
        ogg_stream_packetin(&encoder.Stream, &packet);
    ogg_page page;
    while (ogg_stream_flush(&encoder.Stream, &page))
        WritePage(file, page);

    std::ranges::copy(samples, vorbis_analysis_buffer(&encoder.State, int(samples.size()))[0]);
    vorbis_analysis_wrote(&encoder.State, int(samples.size()));
    vorbis_analysis_wrote(&encoder.State, 0); // the end
    while (vorbis_analysis_blockout(&encoder.State, &encoder.Block) == 1)
    {
        vorbis_analysis(&encoder.Block, nullptr);
        vorbis_bitrate_addblock(&encoder.Block);
        while (vorbis_bitrate_flushpacket(&encoder.State, &packets[0]))
            ogg_stream_packetin(&encoder.Stream, &packets[0]);
    }
    while (ogg_stream_flush(&encoder.Stream, &page))
        WritePage(file, page);
    if (!file.flush()) throw std::runtime_error("can't write " + path.string());
}

} // namespace sounds
