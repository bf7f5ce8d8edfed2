/** What stands for each value where its own name does not: in a stored text, a path, a picture. */
export type Codes<Value extends string> = Readonly<Record<Value, string>>;
