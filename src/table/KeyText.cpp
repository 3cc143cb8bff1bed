/*
 * Holds the game's words by key and puts them on screen. `TextOf` searches the table, and its
 * template form in the header then fills in the placeholders. `KeyText` does the same for a text
 * component on its own object, either with the key it was described with, at creation, or with a
 * later one from `SetKey`.
 */
#include "table/KeyText.h"

#include "engine/Object.h"
#include "engine/Type.h"
#include "engine/canvas/Text.h"

namespace table
{

namespace
{

// Placeholders are numbered from 0 and belong to the caller: `TextOf("game_points_to_win", 5)`
// gives "First to 5 points". A text with `{1}` needs two values, as fmt throws when one is
// missing.
constexpr std::pair<std::string_view, std::string_view> Texts[] = {
    {"game_points_to_win", "First to {0} points"},
    {"game_screen_pips", "pips"},
    {"game_moves_left", "moves"},
    {"game_no_moves", "No moves"},
    {"double_score_title", "Double the game?"},
    {"double_score_description_format",
        "Your opponent offers to play\nfor {0} points. Decline and you lose {1}."},
    {"double_score_opponent_title", "You double"},
    {"double_score_opponent_description", "You offer to play for {0} points."},
    {"double_score_opponent_waiting", "Your opponent is thinking"},
    {"double_score_opponent_accept", "Your opponent accepts"},
    {"double_score_opponent_decline", "Your opponent declines"},
    {"double_score_accept", "Accept"},
    {"double_score_decline", "Decline"},
    {"game_screen_round_number_popup", "Game {0}"},
    {"finish_round_doublets", "doublets"},
    {"common_continue", "Continue"},
    {"common_new_game", "New game"},
    {"common_restart", "Restart"},
    {"common_cancel", "Cancel"},
    {"common_event", "Event"},
    {"win_screen_main", "Main menu"},
    {"win_screen_title_success", "You win!"},
    {"win_screen_title_failure", "You lose"},
    {"lo_win_screen_title_success", "Level won!"},
    {"win_screen_user", "You"},
    {"win_screen_opponent", "Opponent"},
    {"win_screen_tutorial", "Well done! Now you know how to play."},
    {"win_screen_last_match", "doublets, this match"},
    {"win_screen_all_time", "doublets, all time"},
    {"are_you_sure_description", "Your match isn't over. Begin a new one?"},
    {"intro_title", "Welcome"},
    {"intro_description",
        "Bring all your checkers home, then take them off the board before your opponent does."},
    {"app_name", "Backgammon"},
    {"common_done", "Done"},
    {"common_privacy_preferences", "Privacy preferences"},
    {"common_do_not_sell", "Do not sell my data"},
    {"common_privacy_rights", "Privacy rights"},
    {"game_options_points", "Points to win"},
    {"game_options_cube", "Doubling cube"},
    {"settings_title", "Settings"},
    {"settings_sound", "Sound effects"},
    {"settings_vibration", "Vibration"},
    {"settings_auto_lock", "Screen auto-lock"},
    {"settings_how_to_play", "How to play"},
    {"settings_help", "Help"},
    {"settings_messages", "My messages"},
    {"settings_about", "About"},
    {"about_app_version", "Version {0}"},
    {"about_more_games", "More games"},
    {"about_website", "Our website"},
    {"about_social", "Follow us"},
    {"about_terms", "Terms of use"},
    {"about_privacy_policy", "Privacy policy"},
    {"about_licences", "Licences"},
};

} // namespace

std::string TextOf(std::string_view key)
{
    // Goes through the table from the top and needs an exact match, so of two equal keys the upper
    // one would win.
    for (const auto& [known, text] : Texts)
        if (known == key) return std::string(text);
    // An unknown key gives an empty text, also in the template form, where there is then nothing
    // to fill in.
    return {};
}

void KeyText::OnCreated()
{
    // Without a key the text component keeps the words it has.
    if (!m_key.empty()) SetKey(m_key);
}

void KeyText::SetKey(std::string key)
{
    m_key = std::move(key);
    // The object must already have a text component, as the result is used unchecked. No values
    // are filled in here, so a `{0}` would be shown as it stands.
    Owner().Find<engine::Text>()->SetText(TextOf(m_key));
}

} // namespace table

// Stands outside `table`, because an explicit instantiation has to be in a namespace that encloses
// its template.
template struct engine::Registered<table::KeyText>;
