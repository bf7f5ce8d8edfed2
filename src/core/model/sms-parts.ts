/** How many text messages a text of this length is sent as; in any script, as Persian needs it. */
export const smsPartsOf = (length: number): number => (length <= 70 ? Math.min(length, 1) : Math.ceil(length / 67));
