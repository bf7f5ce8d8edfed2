// What was spent or earned in a time: how much, and how often.
import { type Entry, entriesOf, flowOf, noneThen } from '../books/entries.ts';
import { formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { isAnswer } from '../say.ts';

const rowOf = ({ transaction, rials }: Entry): Row => ({
  ...{ kind: 'transaction', id: transaction.id, name: transaction.description ?? '', rials },
  day: transaction.tarikh!,
});

/** Each is the other's second sentence. */
const sum: Tell = (asked) => {
  const { basis, form } = asked;
  const { t, money } = basis;
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  const { entries, rials, period, name } = found;
  if (entries.length === 0) return noneThen(basis, found);
  const [amount, count] = [money.ofRials(rials), entries.length];
  const text =
    flowOf(form) === 'daramad'
      ? t(
          `${period.name} ${amount} درآمد${name} ثبت شده.`,
          `${period.name}: ${amount} came in${name}.`,
          `${period.name}: دخل ${amount}${name}.`,
        )
      : t(
          `${period.name} ${amount}${name} خرج شد، در ${count} بار.`,
          `${period.name}: ${amount} was spent${name}, in ${count} payments.`,
          `${period.name}: صُرف ${amount}${name}، في ${count} دفعات.`,
        );
  return { text, facts: { rials, count, day: entries[0]!.transaction.tarikh!, rows: entries.map(rowOf) } };
};

const uses: readonly SlotName[] = ['what', 'who', 'account', 'when'];

export const sumForms = {
  ...formRows('spent.sum spent.count', {
    ...{ tell: sum, key: 'spent', uses, source: 'find_transactions' },
    label: ['چقدر خرج شده', 'What was spent', 'كم صُرف'],
  }),
  ...formRows('earned.sum', {
    ...{ tell: sum, key: 'earned', uses, source: 'find_transactions' },
    label: ['چقدر درآمد بوده', 'What came in', 'كم دخل'],
  }),
};
