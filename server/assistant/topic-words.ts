// General words that name the topic once more, such as "پرداخت" in "پرداخت بعدی شارژ ساختمان": they may stay unused where
// the answer is about just that. Names, times, amounts, negations and conditions never stand here.
import { spelled, wordSet } from './words/spelling.ts';

const table = `
  dues      | پرداخت پرداختی پول حساب هزینه هزینه‌ی مبلغ
  cheques   | پرداخت پول حساب هزینه هزینه‌ی مبلغ
  reminders | پرداخت هزینه هزینه‌ی
  goals     | پول حساب هزینه هزینه‌ی مبلغ
  who_owes  | پول حساب مبلغ جمع
  who_owed  | پول حساب مبلغ جمع
  budgets   | پول حساب خرج هزینه هزینه‌ی مبلغ
  spent     | صورت صورت‌حساب پرداخت پرداختی پول حساب خرید
  spent_on  | صورت صورت‌حساب پرداخت پرداختی پول حساب خرید
  earned    | صورت پول حساب دریافت دریافتی
`;

const rows = new Map(
  table
    .trim()
    .split('\n')
    .map((line) => line.split('|').map((cell) => cell.trim()))
    .map(([key, words]) => [key!, wordSet(words!)]),
);

/** Whether an intent may leave these words aside. */
export const areOfTopic = (key: string, left: readonly string[]): boolean => {
  const general = rows.get(key);
  return general !== undefined && left.length === 1 && general.has(spelled(left[0]!));
};
