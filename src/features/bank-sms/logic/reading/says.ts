// What the words of a message say that the money was, and of which card or number they speak.
import type { Says } from '#core/model/statement/line.ts';
import type { Direction } from '../message.ts';
import type { CardsOfTransfer } from './cards.ts';
import { directionOfReturn } from './message-kinds.ts';

const machine = /خودپرداز|عابر\s*بانک|\bATM\b/i;
const atCounter = /برداشت\s*نقدی/;

/** Cash that was drawn is still there, in the purse. A machine also sends money on, pays bills and sells. */
export const isCashDrawn = (text: string, direction: Direction): boolean =>
  direction === 'hazine' &&
  (machine.test(text) || atCounter.test(text)) &&
  !/انتقال|کارت\s*به\s*کارت|قبض|خرید|کارمزد|شارژ/.test(text);

export const speaksOfMachine = (text: string): boolean => machine.test(text);

const released = /رفع\s*(?:مسدود|انسداد|بلوک)|آزاد\s*(?:سازی|شد|گردید)/;
const blocked = /مسدود|انسداد|بلوک/;
const cheque = /(?<![آ-ی])چک(?![آ-ی])/;
/** Not the terminal of a shop. */
export const transfer = /کارت\s*به\s*کارت|انتقال|(?<![آ-ی])پایا(?![آ-ی])|ساتنا|حواله/;
const due = /(?<![آ-ی])(?:قسط|اقساط|تسهیلات|وام)/;

export function saysOf(text: string, direction: Direction): Says {
  if (released.test(text)) return 'released';
  if (blocked.test(text)) return 'blocked';
  const returned = directionOfReturn(text);
  if (returned === 'hazine' || (returned && cheque.test(text))) return direction === 'hazine' ? 'bounced' : 'refund';
  if ((returned || /لغو\s*خرید/.test(text)) && direction === 'daramad') return 'refund';
  if (isCashDrawn(text, direction)) return 'cash';
  if (cheque.test(text)) return 'cheque';
  if (due.test(text)) return 'due';
  return transfer.test(text) ? 'transfer' : null;
}

const ownNumber =
  /(?:حساب|کارت|سپرده)(?:\s*(?:شما|شماره))*\s*:?\s*([\d*xX•.-]*\d{3,})(?![\d,]*(?:,\d|\s*(?:ریال|تومان)))|\*{2,}\s*(\d{3,})/;

/** The last digits of the card or the number on which it moved; null where the message names none. */
export function markOf(text: string, cards: CardsOfTransfer | undefined, direction: Direction): string | null {
  const own = cards && (direction === 'hazine' ? cards.from : cards.to);
  const found = own ?? ownNumber.exec(text)?.slice(1).find(Boolean);
  const digits = found?.replace(/\D/g, '') ?? '';
  return digits.length >= 3 ? digits.slice(-4) : null;
}
