// "۸۰ هزار خرج «عکس» از «کارت ملی» دیروز": what happened in the plain words of the assistant. In guillemets stands a name, whatever
// else its words may mean.
import { isHomeCurrency } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Named } from '../household.ts';
import type { Question } from '../question.ts';
import type { Reading } from '../reading.ts';
import { isNamed } from './ledger/whose.ts';

const intents: Readonly<Record<string, string>> = {
  خرج: 'record_expense',
  درآمد: 'record_income',
  انتقال: 'transfer',
  قرض: 'lend',
  نسیه: 'lend',
  بازپرداخت: 'lend',
  چک: 'create_cheque',
  وصول: 'clear_cheque',
  واگذاری: 'clear_cheque',
  برگشت: 'clear_cheque',
  قسط: 'pay_installment',
  وام: 'create_loan',
};

export interface PlainlyTold {
  readonly deed: string;
  readonly intent: string;
  /** What it was for. */
  readonly thing: string;
  /** The account or the person. */
  readonly from?: string | undefined;
  readonly to?: string | undefined;
  /** "قرض به …" went out, "قرض از …" came in; "نسیه" were goods. */
  readonly isOut: boolean;
}

const told =
  /^[^«»]+ (خرج|درآمد|انتقال|قرض|نسیه|بازپرداخت|چک|وصول|واگذاری|برگشت|قسط|وام)((?: (?:(?:از|به) )?«[^«»]+»)+)(?: [^«»؟]*)?$/u;

/** "ثبت خرج «کفش»" lacks the amount. Undefined for any other sentence. */
export function plainlyTold(text: string): PlainlyTold | undefined {
  const [, deed = '', names = ''] = told.exec(text) ?? [];
  const intent = intents[deed];
  if (!intent) return;
  const all = [...names.matchAll(/ (?:(از|به) )?«([^«»]+)»/gu)].map(([, link, name = '']) => ({ link, name }));
  const named = (link: string | undefined) => all.find((one) => one.link === link)?.name;
  const isOut = all.find(({ link }) => link)?.link === 'به';
  return { deed, intent, thing: named(undefined) ?? '', from: named('از'), to: named('به'), isOut };
}

/** "خرج «شارژ دی»" tells no day, and "خرج «دو دفتر»" no amount. */
export function withNamesApart(reading: Reading): Reading {
  const { text, words } = reading;
  const names = [...text.matchAll(/«[^«»]+»/gu)].map(({ index, 0: { length } }) => ({
    from: index,
    to: index + length,
  }));
  const isOutside = ({ from }: { readonly from: number }) =>
    !names.some((name) => words[from]!.from > name.from && words[from]!.from < name.to);
  return {
    ...reading,
    times: reading.times.filter(isOutside),
    amounts: reading.amounts.filter(isOutside),
    counts: reading.counts.filter(isOutside),
  };
}

const cash = /^نقد/u;
const mine = /خود(?:م|مون|مان)(?!\p{L})/u;

/** The account of that name; undefined where the household has none. */
export function accountCalled(
  { basis, reading, speaker }: Question,
  name: string,
): Pick<Named, 'id' | 'name'> | undefined {
  const all = basis
    .recordsOf('hesab-banki', HesabBanki)
    .filter(({ currencyId }) => !currencyId || isHomeCurrency(currencyId));
  const only = (some: readonly HesabBanki[]) => (some.length === 1 ? some[0] : undefined);
  if (cash.test(name)) return only(all.filter(({ noe }) => noe === 'cash'));
  if (mine.test(name)) return speaker ? only(all.filter((one) => one.name.split(/\s+/).includes(speaker))) : undefined;
  const { text, words, pieces } = reading;
  const start = text.indexOf(`«${name}»`);
  const within = pieces
    .filter(({ from }) => words[from]!.from > start && words[from]!.from <= start + name.length)
    .map(({ named, parts }) => [named, parts].map((some) => some.filter(({ kind }) => kind === 'account')))
    .map(([named = [], parts = []]) => (named.length > 0 ? named : parts))
    .filter(({ length }) => length > 0);
  // "صادرات امیر" says it twice, and "حساب نرگس" may be the one or the other.
  const [first = [], ...others] = within;
  const meant = first.filter(({ id }) => others.every((some) => some.some((one) => one.id === id)));
  const isOne = new Set(meant.map(({ id }) => id)).size === 1;
  return isOne ? meant[0] : name ? only(all.filter((one) => isNamed(one.name, name))) : undefined;
}
