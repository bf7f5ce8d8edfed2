/** Puts names into a text for each {name}: those of models and keys keep their own digits in every language. */
export const asWritten = (text: string, names: Readonly<Record<string, string>>): string =>
  text.replace(/\{(\w+)\}/g, (found, name) => (name in names ? `\u2068${names[name]}\u2069` : found));
