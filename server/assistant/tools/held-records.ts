// What the assistant proposes about records that the household has: to change a cheque or the purchase of an asset, or to
// delete what is no longer wanted.
import { isChequeSettled } from '#core/model/cheques.ts';
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { Chek } from '#core/model/records/chek.ts';
import { DaraeiKarbari } from '#core/model/records/daraei.ts';
import type { Named, NamedKind } from '../household.ts';
import type { Question } from '../question.ts';
import { type Answer, tool } from '../tool.ts';
import { dayAhead, field, inForeignMoney, preparing, saidAmount, sure } from './proposing.ts';

/**
 * Ties the kind under which a name is looked up to the proposal it leads to. The two differ for a
 * goal: looked up as "goal", deleted as "delete_savings_goal".
 */
interface Kind {
  readonly kind: NamedKind;
  /** The end of the types of its proposals. */
  readonly type: string;
  /**
   * In the order Persian, English, Arabic, since it is spread straight into t.
   */
  readonly label: TextTriple;
}

const goal: Kind = { kind: 'goal', type: 'savings_goal', label: ['هدف', 'Goal', 'الهدف'] };
const cheque: Kind = { kind: 'cheque', type: 'cheque', label: ['چک', 'Cheque', 'الشيك'] };
const purchase: Kind = { kind: 'asset', type: 'asset', label: ['خرید', 'Purchase', 'الشراء'] };

/** Of what is held: the open cheques with somebody, the purchases of an asset. */
function heldOf(question: Question, kind: NamedKind, { id, name }: Named): readonly Named[] {
  const { recordsOf, money, language } = question.basis;
  // A record without a date is labelled by its sum alone, with no dangling separator.
  const dated = (sum: string, date: string | null) =>
    [`${name}: ${sum}`, date && formatJalaliDateLong(date, language)].filter(Boolean).join(' · ');
  if (kind === 'cheque') {
    // The id is the cheque's own. A settled cheque gives an empty list, so it can be neither
    // changed nor deleted from here and the search goes on with the next kind.
    return recordsOf('chek', Chek)
      .filter((one) => one.id === id && !isChequeSettled(one))
      .map((one) => ({
        ...{ kind, id: one.id },
        name: dated(money.own(one.mablagh, one.currencyId), one.tarikhSarRasid),
      }));
  }
  // A goal is a single record already, so the name stands for itself.
  if (kind !== 'asset') return [{ kind, id, name }];
  // Here the named id is that of an asset type, while the ids given back are those of its
  // purchases. A proposal therefore touches one purchase and not the whole holding.
  return recordsOf('daraei', DaraeiKarbari)
    .filter(({ daraeiTypeId }) => daraeiTypeId === id)
    .map((one) => ({
      kind,
      id: one.id,
      name: dated(formatNumber(Number(one.meghdar), { decimals: 3, language }), one.tarikhKharid),
    }));
}

/** Goes on with the one that was named; where there are several, it is asked which. */
function withNamed(
  question: Question,
  kinds: readonly Kind[],
  goOn: (one: Named, kind: Kind) => Answer | undefined,
): Answer | undefined {
  const { basis, chosen } = question;
  // The order of the kinds decides: the first under which something is held either answers or
  // asks, and later kinds are not tried, even when goOn gives nothing.
  for (const each of kinds) {
    const { kind } = each;
    const named = question.named(kind);
    const all = named ? heldOf(question, kind, named) : [];
    // A lone record needs no choice. Among several, the id picked from an earlier list settles it;
    // without one, or with an id that is not in this list, the question is put again.
    const one = all.length === 1 ? all[0] : all.find(({ id }) => id === chosen?.id);
    if (one) return goOn(one, each);
    if (all.length === 0) continue;
    const prompt = basis.t('کدام یکی؟', 'Which one?', 'أيّها؟');
    // Six at most are offered; further ones are left out of the list.
    const options = all.slice(0, 6).map(({ id, name }) => ({ kind, id, label: name }));
    return { text: prompt, choose: { prompt, options } };
  }
  return;
}

/**
 * The payload carries the id alone, which for an asset is that of the purchase found by heldOf.
 * The name serves for the summary and the field that are shown.
 */
const remove = (question: Question) =>
  withNamed(question, [goal, cheque, purchase], ({ id, name }, { type, label }) =>
    sure(question.basis, {
      ...{ type: `delete_${type}`, summary: name, payload: { id } },
      fields: field(question.basis.t(...label), name),
    }),
  );

/** "چک فتحی رو ۲۰ میلیون کن", "سررسید چک فتحی رو بنداز ۲۰ بهمن", "تعداد سکه رو ۳ تا کن". */
function change(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, language } = basis;
  // Goals are not among the kinds here: they can be deleted by this file's tools but not edited.
  return withNamed(question, [cheque, purchase], ({ id, name }, { kind, type, label }) => {
    const isCheque = kind === 'cheque';
    // A cheque has no quantity, so a count in the sentence is ignored for it.
    const [count] = isCheque ? [] : question.counts;
    // In "تعداد سکه رو ۳ تا کن" the 3 is a count and no amount was heard, so no price is looked
    // for. With both said, quantity and price change together.
    const amount = count && question.amounts.length === 0 ? undefined : saidAmount(question);
    // Null stands for a sum in foreign money and gets its own reply; undefined means that no sum
    // was said. The two must stay apart.
    if (amount === null) return inForeignMoney(basis);
    const day = isCheque ? dayAhead(question) : undefined;
    // With nothing new to write there is no proposal. An amount of zero counts as nothing too.
    if (!amount && !count && !day) return;
    // The payload holds just what was said: a missing value spreads to no key, so an edit of the
    // due date carries no amount. The sum goes under "amount" for a cheque and "totalPrice" for a
    // purchase.
    return sure(basis, {
      type: `edit_${type}`,
      summary: name,
      payload: {
        id,
        ...(amount && (isCheque ? { amount } : { totalPrice: amount })),
        ...(count && { quantity: count.value }),
        ...(day && { dueIso: day.toISOString() }),
      },
      fields: [
        ...field(t(...label), name),
        ...field(t('مبلغ تازه', 'New amount', 'المبلغ الجديد'), amount && money.ofRials(amount)),
        ...field(t('مقدار تازه', 'New quantity', 'الكمية الجديدة'), count && formatNumber(count.value, { language })),
        ...field(t('سررسید تازه', 'New due date', 'الاستحقاق الجديد'), day && formatJalaliDateLong(day, language)),
      ],
    });
  });
}

const drafts = true;

export const heldRecords = {
  edit_record: tool(preparing, ['find_transactions'], change, { drafts }),
  delete_record: tool(preparing, ['find_transactions'], remove, { drafts }),
};
