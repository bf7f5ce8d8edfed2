// Taking back a payment: whole, also where it filled several installments, and without touching the others.
import type { When } from '../jalali.ts';
import { amountText, readAmount } from '../money.ts';
import type { Aghsat, AghsatItem, AghsatItemShare } from '../records/aghsat.ts';
import { withItems } from './payments.ts';
import { dust } from './plan.ts';

export interface PaymentMade {
  /** By which it is taken back. */
  readonly id: string;
  /** The items that it paid or began, in the order of the plan. */
  readonly itemIds: readonly string[];
}

interface Piece {
  readonly item: AghsatItem;
  readonly link: AghsatItemShare;
}

const piecesOf = (plan: Aghsat): Piece[] =>
  plan.items.flatMap((item) => item.transactions.map((link) => ({ item, link })));

const timeOf = (when: When | null) => +new Date(when ?? 0);
const latestOf = <T>(things: readonly T[], time: (thing: T) => number) =>
  things.reduce<T | undefined>((latest, thing) => (latest && time(latest) > time(thing) ? latest : thing), undefined);

/** Links without an id come from elsewhere: what was noted together or paid by one transaction was one payment. */
function isSamePayment(a: AghsatItemShare, b: AghsatItemShare): boolean {
  if (a === b) return true;
  if (a.id && b.id) return a.id === b.id;
  return (['createdAt', 'transactionId'] as const).some((name) => a[name] !== null && a[name] === b[name]);
}

const isTouchedBy = (link: AghsatItemShare) => (item: AghsatItem) =>
  item.transactions.some((other) => isSamePayment(other, link));

const paymentOf = (plan: Aghsat, { item, link }: Piece): PaymentMade => ({
  id: link.id ?? item.id,
  itemIds: plan.items.filter(isTouchedBy(link)).map(({ id }) => id),
});

/** Installments that were paid before the plan was entered have no links. Each is a payment of its own. */
const unlinked = ({ id }: AghsatItem): PaymentMade => ({ id, itemIds: [id] });

/** Only this one is offered to be taken back. */
export function latestPaymentOf(plan: Aghsat): PaymentMade | undefined {
  const piece = latestOf(piecesOf(plan), ({ item, link }) => timeOf(link.createdAt ?? item.tarikhPardakht));
  if (piece) return paymentOf(plan, piece);
  const item = latestOf(plan.items, ({ tarikhPardakht }) => timeOf(tarikhPardakht));
  return item && unlinked(item);
}

const pieceNamed = (plan: Aghsat, id: string) => {
  const pieces = piecesOf(plan);
  return pieces.find(({ link }) => link.id === id) ?? pieces.findLast(({ item }) => item.id === id);
};

/** By its own id, or by that of an item: then it is the payment that touched the item last. */
export function findPayment(plan: Aghsat, id: string): PaymentMade | undefined {
  const piece = pieceNamed(plan, id);
  if (piece) return paymentOf(plan, piece);
  const item = plan.items.find((held) => held.id === id);
  return item && unlinked(item);
}

/** The plan without the payment that this id names; the same plan when it holds none. */
export function withoutPayment(plan: Aghsat, id: string): Aghsat {
  const piece = pieceNamed(plan, id);
  const items = piece ? itemsWithout(plan, piece.link) : plan.items.filter((item) => item.id !== id);
  return items.length === plan.items.length && !piece ? plan : withItems(plan, items);
}

const itemsWithout = (plan: Aghsat, link: AghsatItemShare): AghsatItem[] =>
  plan.items.flatMap((item) => {
    if (!isTouchedBy(link)(item)) return [item];
    const transactions = item.transactions.filter((other) => !isSamePayment(other, link));
    const taken = item.transactions.filter((other) => isSamePayment(other, link));
    const rest = readAmount(item.mablagh) - taken.reduce((sum, { mablagh }) => sum + readAmount(mablagh), 0);
    // What is left of an installment has only begun it; other plans are paid in any amounts.
    const status = plan.aghsatBanki ? 'pending' : item.status;
    return rest > dust ? [{ ...item, mablagh: amountText(rest), transactions, status }] : [];
  });
