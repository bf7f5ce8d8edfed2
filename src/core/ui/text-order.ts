// Keeps the parts of a text in their order where it stands between texts of the other direction.

/** A minus stays at the left of its digits also where the text runs from right to left. */
export const withSign = (text: string) => text.replace(/^-[^ ]+/, '\u2066$&\u2069');
