// For the settings that a function was given and does not know: a misspelt one would change nothing.
export function refuse(others) {
  for (const name in others) throw new Error(`there is no setting "${name}"`);
}
