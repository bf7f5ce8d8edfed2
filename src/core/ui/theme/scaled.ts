/** A length in px at normal text size; it grows with large text, as far as the area around it lets it. */
export const scaled = (size: number) => `calc(var(--spacing) * ${size})`;
