import { itemTexts } from '../world/items.js';
import { skillTexts } from '../world/skills.js';

export default { 'skill_text.txt': JSON.stringify(skillTexts), 'item_text.txt': JSON.stringify(itemTexts) };
