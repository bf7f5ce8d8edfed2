/*
 * Looks up spoken phrases in small households and compares what Names finds with what should be
 * found. One shared household, built once, serves the table for bearing and the first test of
 * titles. The later tests build their own from titles alone, because the constructor also links
 * titles with each other, and a stray title could change what a word means.
 */
import { expect, test } from 'vitest';
import { type NamedKind, Names } from './names.ts';

/**
 * The name goes into `called` too, since Names indexes only that list; as the id it also keeps
 * things apart in the results.
 */
const named = (kind: NamedKind, name: string, ...aliases: readonly string[]) => ({
  ...{ kind, id: name, name },
  called: [name, ...aliases],
});
const names = new Names(
  [
    named('category', 'نان'),
    named('category', 'آب'),
    named('category', 'میوه و سبزی'),
    named('category', 'خانه'),
    named('account', 'حقوق نرگس', 'ملت'),
    named('account', 'پس‌انداز', 'پاسارگاد'),
    named('account', 'خرج خانه', 'ملی'),
    named('plan', 'وام خودرو'),
    named('plan', 'وام قرض‌الحسنه'),
    named('goal', 'لپ‌تاپ هستی'),
    named('person', 'رضا کاظمی'),
    named('asset', 'سکه امامی', 'سکه'),
    named('asset', 'نیم‌سکه', 'نیم سکه'),
    named('cheque', 'دبستان نور'),
    named('cheque', 'لاستیک‌فروشی امید'),
    named('cheque', 'سالن گل‌ها'),
    named('account', 'کارت الهام'),
  ],
  [
    ...['نان سنگک', 'نان بربری', 'قبض آب', 'آب معدنی', 'شیر و پنیر', 'ماست', 'لباس بچه', 'ویلای شمال'],
    ...['سرویس مدرسه‌ی هستی', 'تولد هستی', 'کلاس زبان هستی', 'حقوق نرگس'],
    ...['روغن', 'تعویض روغن', 'شینیون عروس', 'رنگ موی مشتری', 'بطاطا وبصل'],
  ],
);

// An empty string expects nothing. "سکه" is an alias said in full, so that one coin wins, while
// the plural skips this preference and keeps both.
test.each<[said: string, kind: NamedKind, found: string]>([
  // Another language or alphabet
  ['الخبز', 'category', 'نان'],
  ['للمياه', 'category', 'آب'],
  ["Hasti's laptop", 'goal', 'لپ‌تاپ هستی'],
  ['قرض السيارة', 'plan', 'وام خودرو'],
  ['قسط العربية', 'plan', 'وام خودرو'],
  ['the motor', 'plan', 'وام خودرو'],
  ['Mellat card', 'account', 'حقوق نرگس'],
  ['باسارغاد', 'account', 'پس‌انداز'],
  ['نرجس', 'account', 'حقوق نرگس'],
  ['لرضا', 'person', 'رضا کاظمی'],
  ['شيك الإطارات', 'cheque', 'لاستیک‌فروشی امید'],
  ["the salon's cheque", 'cheque', 'سالن گل‌ها'],
  ['بطاقة إلهام', 'account', 'کارت الهام'],
  // Another spelling
  ['پس اندازمون', 'account', 'پس‌انداز'],
  ['لپتاب', 'goal', 'لپ‌تاپ هستی'],
  ['چک مدرسه', 'cheque', 'دبستان نور'],
  ['کارت خونه', 'account', 'خرج خانه'],
  ['laptop fund', 'goal', 'لپ‌تاپ هستی'],
  ['برای وام', 'plan', 'وام خودرو، وام قرض‌الحسنه'],
  // One, some, all
  ['سکه', 'asset', 'سکه امامی'],
  ['سکه ها', 'asset', 'سکه امامی، نیم‌سکه'],
  ['وام', 'plan', 'وام خودرو، وام قرض‌الحسنه'],
  // Somebody else
  ['رضایی', 'person', ''],
  ['آقای نوری', 'cheque', ''],
  ['وام ازدواج', 'plan', ''],
])('%s', (said, kind, found) => {
  // Joined into one string, so number and order of the names count as well.
  expect(
    names
      .bearing(said, [kind])
      .map(({ name }) => name)
      .join('، '),
  ).toBe(found);
});

test('titles hold all the words that were said, those of each thing in a group, and the names of the children', () => {
  expect(names.titles('نون')).toEqual(['نان سنگک', 'نان بربری']);
  // All words are tried first, so "آب معدنی" stays out although قبض is a word that may be dropped.
  expect(names.titles('قبض آب')).toEqual(['قبض آب']);
  // No title has سفر, so the second try goes without it.
  expect(names.titles('سفر شمال')).toEqual(['ویلای شمال']);
  expect(names.titles('لبنیات')).toEqual(['شیر و پنیر', 'ماست']);
  expect(names.titles('بچه‌ها')).toEqual(['لباس بچه', 'سرویس مدرسه‌ی هستی', 'تولد هستی', 'کلاس زبان هستی']);
  expect(names.titles('روغن ماشینو')).toEqual(['تعویض روغن']);
  expect(names.titles('hair')).toEqual(['شینیون عروس', 'رنگ موی مشتری']);
  // The number is dropped on the second try, as titles seldom repeat it.
  expect(names.titles('two brides')).toEqual(['شینیون عروس']);
  expect(names.titles('البصل')).toEqual(['بطاطا وبصل']);
  // One word without a title empties the whole result, and strange tells which it was.
  expect(names.titles('نان تست')).toEqual([]);
  expect(names.strange('نان تست')).toEqual(['تست']);
});

test('a thing is found however it is joined and bent, and nothing that only begins alike', () => {
  const cakes = ['کیک خامه‌ای', 'کیک تولد'];
  const all = ['تخم مرغ شونه‌ای', 'مرغ', 'آرد و شکر', ...cakes, 'اسنپ مادرم', 'new E string', 'بیمه مهمون‌خونه'];
  const titles = (said: string) => new Names([], all).titles(said);
  expect(titles('eggs')).toEqual(['تخم مرغ شونه‌ای']);
  // The pair "تخم مرغ" is indexed as one thing, so its title has no مرغ of its own.
  expect(titles('مرغ')).toEqual(['مرغ']);
  expect(titles('آرد')).toEqual(['آرد و شکر']);
  expect(titles('کیک‌ها')).toEqual(cakes);
  expect(titles('strings')).toEqual(['new E string']);
  expect(titles('مهمانخانه')).toEqual(['بیمه مهمون‌خونه']);
  expect(titles('مامانم')).toEqual(['اسنپ مادرم']);
});

test('a pet has all that is bought for such, and the garden what grows there', () => {
  // "Biscuit" ends a title, stands in two, and one of them says "spayed", which ties the name to
  // the pets. "Cat food" ends in a small letter and gives no name.
  const cats = ['Treats for Biscuit', 'Biscuit spayed', 'Vet', 'Cat food'];
  const [fandogh, garden] = [
    ['غذای فندق', 'دامپزشکی فندق', 'خاک گربه'],
    ['Compost', 'Gardener'],
  ];
  // Sorted, because linked titles come in the order in which they were gathered. "Bread" must
  // never turn up.
  const titles = (said: string) => new Names([], ['Bread', ...cats, ...garden]).titles(said).toSorted();
  for (const said of ['Biscuit', 'the cat']) expect(titles(said)).toEqual(cats.toSorted());
  expect(titles('garden')).toEqual(garden);
  expect(new Names([], ['نان', ...fandogh]).titles('گربه‌م').toSorted()).toEqual(fandogh.toSorted());
});
