// "Transfer from 6037****1221 to 5022****8890" reads alike on both sides: whose card it is tells which way the money went.

export interface CardsOfTransfer {
  readonly from: string;
  readonly to: string;
}

const side = (word: string) =>
  new RegExp(String.raw`(?<![آ-ی])${word}\s{0,2}:?\s{0,2}(?:شماره )?(?:کارت )?:?\s{0,2}([\dxX*•-]{4,24})(?![\d,])`);
const [source, target] = [side('از'), side('به')];

/** Undefined unless the message names both. */
export function cardsOfTransfer(text: string): CardsOfTransfer | undefined {
  const [from, to] = [source, target].map((pattern) => pattern.exec(text)?.[1]);
  return from && to ? { from, to } : undefined;
}

/** Undefined where neither card, or both, can be the own one. */
export function directionByCard({ from, to }: CardsOfTransfer, own: string): 'hazine' | 'daramad' | undefined {
  const [isFrom, isTo] = [from, to].map((card) => own.length >= 4 && card.endsWith(own.slice(-4)));
  if (isFrom !== isTo) return isFrom ? 'hazine' : 'daramad';
}
