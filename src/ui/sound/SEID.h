/*
 * Gives names to the ids under which SoundUISE keeps its clips. A caller hands one to PlaySe,
 * PlayLoopSe or With, and the text is looked up in the table there, so it must match an id in the
 * list of sounds letter by letter. One that does not match is silent and raises no error. Some
 * names are set equal to another name and so share its clip.
 */
#pragma once

namespace Game {

// What the sounds of the interface and of the battle are for: SoundUISE::PlaySe(SEID::DECIDE).
struct SEID {
    // To give one use a sound of its own, change its own line: a new text here would also change
    // GAME_START.
    static constexpr const char* DECIDE = "ID_SE_001";
    // An alias has to stand below the name it takes, since the compiler reads these values from
    // top to bottom. PlaySe(SEID::GAME_START) looks up "ID_SE_001".
    static constexpr const char* GAME_START = DECIDE;
    static constexpr const char* CANCEL = "ID_SE_002";
    // A refused choice sounds the same as CANCEL.
    static constexpr const char* SELECT_NG = CANCEL;
    static constexpr const char* CHOICE = "ID_SE_003";
    static constexpr const char* FLICK = "ID_SE_004";
    // This, TAB_CHANGE and FLICK are one text, "ID_SE_004", so the table cannot give them
    // different clips.
    static constexpr const char* DIALOG_OPEN = FLICK;
    static constexpr const char* TAB_CHANGE = FLICK;
    static constexpr const char* MATCHING = "ID_SE_005";
    static constexpr const char* CUTIN = "ID_SE_006";
    static constexpr const char* FRIENDLY_OPEN = CUTIN;
    static constexpr const char* CHARA_SET = "ID_SE_007";
    static constexpr const char* NUMBER_SET = "ID_SE_008";
    static constexpr const char* MAGIC_CIRCLE = "ID_SE_009";
    static constexpr const char* ATTACK_1 = "ID_SE_010";
    static constexpr const char* ATTACK_2 = "ID_SE_011";
    // The three damage sounds are separate ids; the caller picks the size.
    static constexpr const char* DAMAGE_S = "ID_SE_012";
    static constexpr const char* DAMAGE_M = "ID_SE_013";
    static constexpr const char* DAMAGE_L = "ID_SE_014";
    static constexpr const char* ATK_UP = "ID_SE_015";
    static constexpr const char* ATK_DOWN = "ID_SE_016";
    static constexpr const char* GUARD = "ID_SE_017";
    static constexpr const char* HP_UP = "ID_SE_018";
    // Follows HP_UP: both look up "ID_SE_018".
    static constexpr const char* AP_RECOVER = HP_UP;
    static constexpr const char* HP_DRAIN = "ID_SE_019";
    static constexpr const char* HP_DOWN = "ID_SE_020";
    static constexpr const char* SPECIAL_SET = "ID_SE_021";
    static constexpr const char* SPECIAL_DISCARD = "ID_SE_022";
    static constexpr const char* TRAP_SET = "ID_SE_023";
    static constexpr const char* WALL_SET = "ID_SE_024";
    static constexpr const char* DISPEL = "ID_SE_025";
    static constexpr const char* BOMB_ACTIVE = "ID_SE_026";
    static constexpr const char* TRAP_ACTIVE = "ID_SE_027";
    static constexpr const char* WALL_HIT = "ID_SE_028";
    static constexpr const char* WALL_CLASH = "ID_SE_029";
    static constexpr const char* AURA_CHARGE = "ID_SE_030";
    static constexpr const char* POSSITIVE = "ID_SE_031";
    // Takes its id from POSSITIVE, so that spelling has to change in both lines or in neither.
    static constexpr const char* FRIENDLY_CHARGE = POSSITIVE;
    static constexpr const char* NEGATIVE = "ID_SE_032";
    static constexpr const char* SEAL = "ID_SE_033";
    static constexpr const char* CARD_CHANGE = "ID_SE_034";
    static constexpr const char* FIZZLE = "ID_SE_035";
    static constexpr const char* SKILL_CUTIN_S = "ID_SE_036";
    static constexpr const char* SKILL_CUTIN_L = "ID_SE_037";
    static constexpr const char* COOP_CUTIN_1 = "ID_SE_038";
    static constexpr const char* COOP_CUTIN_2 = "ID_SE_039";
    // From here to SE_043, and again from SE_046 to SE_057, the name says no more than the number
    // of the id.
    static constexpr const char* SE_040 = "ID_SE_040";
    static constexpr const char* SE_041 = "ID_SE_041";
    static constexpr const char* SE_042 = "ID_SE_042";
    static constexpr const char* SE_043 = "ID_SE_043";
    static constexpr const char* SKILL_UP_THUNDER = "ID_SE_044";
    static constexpr const char* SKILL_UP_MISS = "ID_SE_045";
    static constexpr const char* SE_046 = "ID_SE_046";
    static constexpr const char* SE_047 = "ID_SE_047";
    static constexpr const char* SE_048 = "ID_SE_048";
    static constexpr const char* SE_049 = "ID_SE_049";
    static constexpr const char* SE_050 = "ID_SE_050";
    static constexpr const char* SE_051 = "ID_SE_051";
    static constexpr const char* SE_052 = "ID_SE_052";
    static constexpr const char* SE_053 = "ID_SE_053";
    static constexpr const char* SE_054 = "ID_SE_054";
    static constexpr const char* SE_055 = "ID_SE_055";
    static constexpr const char* SE_056 = "ID_SE_056";
    static constexpr const char* SE_057 = "ID_SE_057";
    static constexpr const char* REWARD_GET = "ID_SE_058";
    static constexpr const char* GAUGE_UP = "ID_SE_059";
    static constexpr const char* LOGIN_STAMP = "ID_SE_060";
    static constexpr const char* ITEM_GET = "ID_SE_061";
    // LV_UP and ITEM_GET both play "ID_SE_061".
    static constexpr const char* LV_UP = ITEM_GET;
    static constexpr const char* GOLD_GET = "ID_SE_062";
};

} // namespace Game
