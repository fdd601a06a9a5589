// What the game server answers from: one file for each table, with the rows as its replies send them. What stands below "server" in a row stays there.
import { gachaRows } from './world/gacha.js';
import { achievementRows, missionRows } from './world/goals.js';
import { announcementRows, stampBookRows } from './world/home.js';
import { evolutionRows, itemRows } from './world/items.js';
import { classMatchRows, cupMatchRows, rewardMatchRows } from './world/matches.js';
import { account, playerRows } from './world/players.js';
import { classRows, levelRows, setting, titleRows } from './world/progress.js';
import { questTable } from './world/quests.js';
import { articleRows } from './world/shop.js';
import { skillEffectRows, skillLevelUpRows, skillRows } from './world/skills.js';
import { unitRows } from './world/units.js';

export default {
  'setting.json': setting, 'article.json': articleRows, 'usertitle.json': titleRows, 'item.json': itemRows, 'skill.json': skillRows, 'skilleffect.json': skillEffectRows,
  'skilllevelup.json': skillLevelUpRows, 'charactercard.json': unitRows, 'evolutionitem.json': evolutionRows, 'userlevel.json': levelRows, 'classsetting.json': classRows,
  'account.json': account, 'player.json': playerRows, 'quest.json': questTable, 'classmatch.json': classMatchRows, 'cupmatch.json': cupMatchRows, 'rewardmatch.json': rewardMatchRows,
  'gacha.json': gachaRows, 'mission.json': missionRows, 'achievement.json': achievementRows, 'announcement.json': announcementRows, 'stampbook.json': stampBookRows,
};
