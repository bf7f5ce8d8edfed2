// Finds a category by what it is called: the title names it, or an everyday word points to it.
import type { SuggestConfidence, SuggestSource } from '../enums.ts';
import { recordedName } from '../given-names.ts';
import type { TransactionCategory } from '../records/transaction-category.ts';
import { normalizedTitle, tokensOf } from './tokens.ts';

export interface SuggestionQuery {
  /** The type of the transaction. */
  readonly kind: string;
  readonly title: string;
  readonly tags: readonly string[];
  /** As in the history; 0 when it is not known. */
  readonly amount: number;
  readonly accountId: string | null;
  /** 1 Monday to 7 Sunday; 0 when it is not known. */
  readonly weekday: number;
}

export interface CategorySuggestion {
  readonly confidence: SuggestConfidence;
  /** "own" is the household's past, "name" what categories are called. */
  readonly source: SuggestSource;
  /** Every category that fits, the best first. */
  readonly rankedCategoryIds: readonly string[];
  /** The telling words of the transaction. */
  readonly tokens: readonly string[];
}

/** Words of a title, and the words by which a category for them may be called, the most fitting first. */
interface KeywordRule {
  readonly kind: string;
  readonly titles: readonly string[];
  readonly names: readonly string[];
}

const rule = (kind: string, titles: string, names: string): KeywordRule => ({
  kind,
  titles: titles.split(' '),
  names: names.split(' '),
});

/** Joined words stand without their half-space, as they are compared. */
const keywordRules: readonly KeywordRule[] = [
  rule(
    'hazine',
    'اسنپ تپسی تاکسی بنزین سوخت مترو اتوبوس پارکینگ کارواش عوارضی ماکسیم آژانس',
    'حملونقل حمل نقل رفتوآمد ایابوذهاب ایاب ذهاب تاکسی خودرو ماشین سوخت بنزین',
  ),
  rule('hazine', 'اینترنت شارژ ایرانسل رایتل همراه مخابرات سیمکارت موبایل', 'اینترنت موبایل تلفن همراه شارژ قبوض قبض'),
  rule('hazine', 'قبض برق گاز آبفا', 'قبوض قبض برق گاز'),
  rule('hazine', 'کافه قهوه کافیشاپ', 'کافه کافیشاپ قهوه رستوران غذا خوراک'),
  rule('hazine', 'رستوران فستفود پیتزا ساندویچ اسنپفود فود کبابی ناهار شام صبحانه', 'رستوران غذا بیرونبر خوراک کافه'),
  rule(
    'hazine',
    'سوپرمارکت سوپر نان نون میوه هایپر بقالی ترهبار لبنیات گوشت مرغ خواربار',
    'خوراک خواربار مواد غذایی سوپرمارکت خوراکی',
  ),
  rule(
    'hazine',
    'داروخانه دارو دکتر پزشک بیمارستان آزمایشگاه دندانپزشکی دندانپزشک دندونپزشک دندونپزشکی dentist کلینیک درمانگاه ویزیت',
    'درمان پزشکی سلامت بهداشت دارو درمانی',
  ),
  rule('hazine', 'اجاره رهن', 'اجاره مسکن خانه اجارهبها'),
  rule('hazine', 'لباس کفش پوشاک', 'پوشاک لباس کفش'),
  rule('daramad', 'حقوق دستمزد مزد', 'حقوق دستمزد مزد'),
];

const miscName = 'متفرقه';

interface Match {
  readonly id: string;
  readonly score: number;
  /** The place of the word that led here; the first says most. */
  readonly rank: number;
}

const better = (a: Match, b: Match) => b.score - a.score || a.rank - b.rank;

function matchOf(
  { id, name }: TransactionCategory,
  title: string,
  tokens: readonly string[],
  rules: readonly KeywordRule[],
): Match | undefined {
  const ownName = normalizedTitle(name);
  const words = tokensOf(name);
  if (ownName === miscName || words.length === 0) return;
  const named = words.filter((word) => tokens.includes(word)).length;
  const matches: Match[] = [
    { id, rank: 0, score: title === ownName ? 5 : named === words.length ? 4 : named > 0 ? 2 : 0 },
  ];
  const meant = tokensOf(recordedName('transaction-category', name));
  for (const { names } of rules) {
    const known = names.filter((word) => meant.includes(word));
    if (known.length === 0) continue;
    matches.push({ id, rank: names.indexOf(known[0]!), score: known.length === meant.length ? 3 : 1 });
  }
  const best = matches.sort(better)[0]!;
  return best.score > 0 ? best : undefined;
}

export function suggestFromNames(
  categories: readonly TransactionCategory[],
  { kind, title }: Pick<SuggestionQuery, 'kind' | 'title'>,
  tokens: readonly string[],
): CategorySuggestion {
  const rules = keywordRules.filter((rule) => rule.kind === kind && rule.titles.some((word) => tokens.includes(word)));
  const matches = categories
    .filter((category) => category.type === kind)
    .map((category) => matchOf(category, normalizedTitle(title), tokens, rules))
    .filter((match) => match !== undefined)
    .sort((a, b) => better(a, b) || (a.id < b.id ? -1 : 1));
  const [top, second] = matches;
  if (!top) return { confidence: 'none', source: 'none', rankedCategoryIds: [], tokens };
  const stands = !second || better(top, second) !== 0;
  return {
    confidence: top.score >= 3 && stands ? 'high' : 'medium',
    source: 'name',
    rankedCategoryIds: matches.map(({ id }) => id),
    tokens,
  };
}
