import { book, lists } from '../world/story/stories.js';

export default { '@Scenario/Main.scenarios.asset': book, ...Object.fromEntries(Object.entries(lists).map(([label, list]) => [`Csv/${label}.csv.txt`, list])) };
