import { castWords, ninefold, picture, rays, soft, words } from '#look';

export default picture(640, 720, `${soft(320, 300, 318, 298, '#7d4be0', 0.55)}${rays(320, 300, 300, 18, 0.14)}${ninefold(320, 300, 230, { line: 2.5 })}
${castWords('九', 320, 382, 220)}${words('N I N E F O L D', 320, 640, 40, { fill: '#ffe9a8' })}`);
