import { box, glass, picture, plate } from '#look';

const answer = (isLit) => picture(160, 94, `${plate(0, 0, 160, 94, 'violet', { radius: 40 })}${isLit ? box(9.5, 7.5, 141, 73, 34, 'fill="#fff" opacity=".16"') : ''}`, [46, 50, 46, 42], [4, 8, 4, 2]);
export default {
  Window: glass(26, { colour: '#ffe9a8', opacity: 0.95 }),
  More: picture(36, 24, '<path d="M2 2 H34 L18 22Z" fill="#ffe9a8"/>', undefined, 2),
  Answer: answer(false), AnswerPressed: answer(true),
};
