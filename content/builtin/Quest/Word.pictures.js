import { castWords, picture } from '#look';

// Large words above what they tell of.
export default {
  Result: picture(520, 180, castWords('RESULT', 260, 130, 124)),
  Closer: picture(620, 150, castWords('親密度アップ', 310, 107, 88)),
};
