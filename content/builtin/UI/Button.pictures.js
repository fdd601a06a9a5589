import { picture, plate, roundPlate } from '#look';

const button = (fill, look) => picture(80, 96, plate(0, 0, 80, 96, fill, look), [28, 36, 28, 28]);
const round = (fill, look) => picture(88, 88, roundPlate(88, fill, look));
const pressed = { gloss: 0, shadow: false };
const off = { gloss: 0.4, metal: 'silver' };

export default {
  Violet: button('violet'),
  VioletPressed: button('violet-down', pressed),
  Orange: button('orange'),
  OrangePressed: button('orange-down', pressed),
  Disabled: button('grey', off),
  Round: round('violet'),
  RoundPressed: round('violet-down', pressed),
  RoundOrange: round('orange'),
  RoundOrangePressed: round('orange-down', pressed),
  RoundDisabled: round('grey', off),
};
