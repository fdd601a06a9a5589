import { attributes, box, colours, lilac, picture, surface } from '#look';

// Where a deck's leader stands, by the number of its colour: what lies below the card, the plate with what the leader's skill
// does, and what joins the two. 0 is for a leader without such a skill.
const tones = [['#c9b8ff', '#5a41b0', '#241a4c'], ...colours.slice(0, 5).map((colour) => attributes[colour])];
const frame = ([light, mid]) => picture(118, 122, `${box(26, 26, 66, 70, 26, `fill="${light}" opacity=".9" filter="url(#blur-12)"`)}${box(32.5, 32.5, 53, 57, 17.5, `fill="${mid}" stroke="url(#gold)" stroke-width="5"`)}`, 57, [35, 35, 35, 39]);
const plate = ([light, , dark], i) => (i ? picture(48, 48, box(1.5, 1.5, 45, 45, 14.5, `fill="${dark}" stroke="${light}" stroke-width="3"`), 18)
  : surface(48, 48, `${box(0, 0, 48, 48, 16, 'fill="url(#glass)" opacity=".9"')}${box(1, 1, 46, 46, 15, `fill="none" stroke="${lilac}" stroke-opacity=".55" stroke-width="2"`)}`, 18));
const joint = ([light]) => picture(48, 16, `<path d="M0 0 L24 16 L48 0Z" fill="${light}"/>`);

export default Object.fromEntries(tones.flatMap((tone, i) => [[`leaderskill_chara_0${i}`, frame(tone)], [`bg_leaderskill_0${i}`, plate(tone, i)], [`leaderskill_joint_0${i}`, joint(tone)]]));
