/*
 * Checks coverAmounts on whole sentences in Persian, English and Arabic, each of which also serves
 * as the name of its test.
 */
import { expect, test } from 'vitest';
import { coverAmounts } from './cover-amounts.ts';

/**
 * Has to equal the coveredAmount that coverAmounts puts in, because toBe compares the whole text.
 */
const o = '••••••';

// An amount goes together with its scale and currency: "12.5 M Toman" leaves one cover, not three.
test.each([
  ['موجودی ۹۵۰٬۰۰۰ تومان است', `موجودی ${o} است`],
  ['۲۶٫۱ میلیون از ۳۰ میلیون تومان', `${o} از ${o}`],
  ['۱۲ میلیون و ۵۰۰ هزار تومان ماند', `${o} ماند`],
  ['۲۵۰ هزارتومان ناهار خرج کردم', `${o} ناهار خرج کردم`],
  ['You spent 1,250,000 on food, 12.5 M Toman in all', `You spent ${o} on food, ${o} in all`],
  ['12 dollars, $30 and 5 T', `${o}, ${o} and ${o}`],
  ['رصيدك ٤٥٠ ألف ريال', `رصيدك ${o}`],
  ['-250000 rials', o],
  ['دویست و پنجاه هزار تومن نون خریدم', `${o} نون خریدم`],
  ['two hundred thousand tomans for bread', `${o} for bread`],
  ['۸۵۰ «دلار آمریکا» و ۲٫۱ گرم طلا داری', `${o} «دلار آمریکا» و ${o} طلا داری`],
  // What is no money stays.
  ['۳ قسط، ۱۲٪ کمتر، تا ۱۴۰۴/۰۲/۱۱ ساعت ۰۹:۳۰', '۳ قسط، ۱۲٪ کمتر، تا ۱۴۰۴/۰۲/۱۱ ساعت ۰۹:۳۰'],
  ['یک قسط و دو چک در سه ماه', 'یک قسط و دو چک در سه ماه'],
  ['5 Budgets in 2 months since 2025', '5 Budgets in 2 months since 2025'],
])('%s', (text, covered) => expect(coverAmounts(text)).toBe(covered));
