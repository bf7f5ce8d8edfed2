// How the demo family lives: what it buys from day to day, what falls due every month and what every year brings.
// Amounts are tomans at the start of the data; prices rise from there.

export type Purse = 'cash' | 'home' | 'nargess' | 'amir' | 'saving';

/**
 * Something bought again and again, without a fixed date: what it may be called, what it costs,
 * and when it is likely.
 */
export interface Habit {
  readonly titles: readonly string[];
  /**
   * The category's name, letter for letter. budgets.ts compares payments with names such as these,
   * so a name changed here would have to be changed there as well.
   */
  readonly category: string;
  readonly from: Purse;
  /**
   * In tomans, the smaller number first. Both may be equal where the price is fixed, as for the
   * metro card at 50,000.
   */
  readonly toman: readonly [least: number, most: number];
  /** The usual number of days between two times. */
  readonly days: number;
  /**
   * Hours of the day on a 24-hour clock: [17, 21] is late afternoon to evening.
   */
  readonly hours: readonly [earliest: number, latest: number];
  /** Only on these days of the week; 1 = Saturday. */
  readonly weekdays?: readonly number[];
  /** Only in these months. */
  readonly months?: readonly number[];
}

/**
 * Months of the Jalali year without 3 to 6, the summer break. The school bus among the dues keeps
 * to the same eight months.
 */
const schoolMonths = [1, 2, 7, 8, 9, 10, 11, 12];
/**
 * Thursday and Friday, counting from Saturday as 1.
 */
const weekend = [6, 7];
/**
 * Saturday to Wednesday, so these and the weekend cover the week without overlap.
 */
const workdays = [1, 2, 3, 4, 5];

/**
 * Lets the list below be written by position. `when` is spread last and adds weekdays or months;
 * left out, neither field exists and the habit has no such limit.
 */
const habit = (
  category: string,
  from: Purse,
  toman: Habit['toman'],
  days: number,
  hours: Habit['hours'],
  titles: readonly string[],
  when: Pick<Habit, 'weekdays' | 'months'> = {},
): Habit => ({ category, from, toman, days, hours, titles, ...when });

/**
 * A category may occur several times with different rhythms. Groceries are a small purchase every
 * 2.6 days or so and a large one about every 29, so neither entry alone tells what the family
 * spends on them. The entries at the end that are filed wrongly repeat titles from above, such as
 * the pharmacy, under another category. Keep those titles the same in both places, or the likeness
 * is lost.
 */
export const habits: readonly Habit[] = [
  habit('نان', 'cash', [12e3, 45e3], 2.5, [7, 9], ['نان سنگک', 'نان بربری', 'نان لواش']),
  habit(
    'سوپرمارکت',
    'home',
    [90e3, 420e3],
    2.6,
    [17, 21],
    ['سوپر محله', 'شیر و پنیر و تخم‌مرغ', 'خرید روزانه', 'ماست و نوشابه'],
  ),
  habit('سوپرمارکت', 'home', [14e5, 26e5], 29, [10, 20], ['خرید ماهانه از فروشگاه', 'برنج و روغن']),
  habit('میوه و سبزی', 'home', [110e3, 380e3], 6, [16, 20], ['میوه و تره‌بار', 'سبزی خوردن', 'میوه‌فروشی']),
  habit('گوشت و مرغ', 'home', [320e3, 950e3], 13, [11, 19], ['مرغ', 'گوشت چرخ‌کرده', 'قصابی', 'ماهی']),
  habit('رستوران', 'home', [380e3, 950e3], 17, [20, 22], ['شام بیرون', 'رستوران با بچه‌ها', 'پیتزا', 'چلوکباب'], {
    weekdays: weekend,
  }),
  habit('کافه', 'nargess', [70e3, 240e3], 10, [16, 20], ['کافه با دوستان', 'قهوه', 'بستنی']),
  habit('رستوران', 'amir', [80e3, 150e3], 8, [12, 14], ['ناهار اداره'], { weekdays: workdays }),
  habit('بنزین', 'amir', [60e3, 150e3], 9, [7, 21], ['بنزین']),
  habit('تاکسی', 'nargess', [45e3, 130e3], 5, [8, 19], ['تاکسی اینترنتی', 'اسنپ']),
  habit('مترو و اتوبوس', 'nargess', [50e3, 50e3], 24, [7, 9], ['شارژ کارت مترو']),
  habit('پزشک', 'home', [150e3, 480e3], 48, [16, 20], ['معاینه‌ی دکتر', 'متخصص اطفال', 'آزمایش خون']),
  habit('دارو', 'home', [60e3, 350e3], 26, [17, 21], ['داروخانه', 'داروی سرماخوردگی', 'ویتامین']),
  habit('موبایل', 'home', [40e3, 110e3], 15, [9, 22], ['شارژ سیم‌کارت', 'بسته‌ی اینترنت همراه']),
  habit('آرایش و بهداشت', 'home', [120e3, 450e3], 25, [17, 20], ['شامپو و خمیردندان', 'مواد شوینده', 'کرم ضدآفتاب']),
  habit('آرایش و بهداشت', 'nargess', [250e3, 700e3], 50, [10, 17], ['آرایشگاه']),
  habit('سینما و سرگرمی', 'home', [180e3, 480e3], 36, [17, 20], ['سینما', 'شهربازی با هستی و پارسا', 'تئاتر عروسکی'], {
    weekdays: weekend,
  }),
  habit('فرزند', 'home', [150e3, 620e3], 21, [11, 20], ['پوشک و دستمال', 'اسباب‌بازی پارسا', 'لباس بچه']),
  habit('مدرسه و دانشگاه', 'home', [80e3, 350e3], 30, [16, 20], ['لوازم‌تحریر هستی', 'کتاب کمک‌درسی'], {
    months: schoolMonths,
  }),
  habit('سایر هزینه‌ها', 'home', [60e3, 540e3], 19, [10, 23], ['کارت به کارت به ۶۲۱۹…۴۴۱۲', 'خرید آنلاین', 'خرید']),
  habit(
    'تعمیرات',
    'home',
    [250e3, 12e5],
    75,
    [10, 18],
    ['لوله‌کش', 'تعمیر ماشین لباسشویی', 'رنگ و ابزار', 'دستمزد کلوان'],
  ),
  habit('سرویس و تعمیر خودرو', 'amir', [180e3, 13e5], 70, [9, 18], ['تعویض روغن', 'لنت ترمز', 'کارواش']),
  habit('کار آزاد', 'nargess', [12e5, 38e5], 52, [10, 18], ['ترجمه‌ی مقاله', 'ویرایش کتاب']),
  // Not everything is filed where it belongs.
  habit('سایر هزینه‌ها', 'home', [45e3, 120e3], 14, [10, 20], ['پیک موتوری']),
  habit('سایر هزینه‌ها', 'home', [60e3, 320e3], 16, [16, 21], ['داروخانه', 'شارژ سیم‌کارت', 'میوه‌فروشی', 'قهوه']),
  habit('سوپرمارکت', 'cash', [12e3, 45e3], 40, [7, 9], ['نان سنگک']),
  habit('رستوران', 'nargess', [70e3, 240e3], 55, [16, 20], ['بستنی']),
];

/**
 * Something with a fixed day, unlike a habit. `nextDue` in due-days.ts needs just its `day` and
 * `months` to find the next date.
 */
export interface Due {
  readonly title: string;
  readonly category: string;
  /**
   * The account concerned. No field says whether money comes in or goes out: a salary and a rent
   * look alike here, and the category tells them apart.
   */
  readonly from: Purse;
  /**
   * In tomans and positive for income, too. It is the starting amount, before the season or a new
   * price changes it.
   */
  readonly toman: number;
  /** The day of the month. */
  readonly day: number;
  /**
   * Jalali months from 1 to 12. Without the field it falls due every month. An empty list is not
   * the same: `nextDue` would match no month and search without end, so leave the field out
   * instead.
   */
  readonly months?: readonly number[];
  /** How much more or less it is in each month. */
  readonly season?: readonly number[];
  /** The month in which the year's new price begins; 0 = it never changes; without one it follows the market. */
  readonly newPriceIn?: number;
  /** The app knows it as a recurring payment. */
  readonly rule?: true;
}

/**
 * For bills that come every second month. Gas takes the odd months, while electricity and water
 * take the even ones, so the three do not all arrive together.
 */
const oddMonths = [1, 3, 5, 7, 9, 11];
const evenMonths = [2, 4, 6, 8, 10, 12];

/**
 * No day is later than 29, the length of the shortest Jalali month, so each date exists in any
 * month and year. Seasons list twelve factors, even for a bill that comes in six months.
 * Electricity has 3 for month 4, which makes 160,000 into 480,000. For `newPriceIn`, 0 and a
 * missing field mean different things, as the car loan and the language class show, so test for
 * undefined and not for a falsy value.
 */
export const dues: readonly Due[] = [
  { title: 'حقوق نرگس', category: 'حقوق', from: 'nargess', toman: 148e5, day: 28, newPriceIn: 1, rule: true },
  { title: 'حقوق امیر', category: 'حقوق', from: 'amir', toman: 192e5, day: 29, newPriceIn: 1, rule: true },
  { title: 'اجاره‌ی خانه', category: 'اجاره', from: 'home', toman: 78e5, day: 5, newPriceIn: 7, rule: true },
  { title: 'شارژ ساختمان', category: 'شارژ ساختمان', from: 'home', toman: 45e4, day: 8, newPriceIn: 1, rule: true },
  { title: 'اینترنت خانه', category: 'اینترنت', from: 'home', toman: 23e4, day: 12, newPriceIn: 4, rule: true },
  { title: 'قسط وام خودرو', category: 'قسط و وام', from: 'amir', toman: 31e5, day: 15, newPriceIn: 0 },
  {
    title: 'قبض برق',
    category: 'برق',
    from: 'home',
    toman: 16e4,
    day: 18,
    months: evenMonths,
    season: [1, 1, 1.6, 3, 3.4, 2.6, 1.4, 1, 0.9, 0.9, 0.9, 1],
  },
  {
    title: 'قبض گاز',
    category: 'گاز',
    from: 'home',
    toman: 11e4,
    day: 20,
    months: oddMonths,
    season: [1.4, 1, 0.7, 0.6, 0.6, 0.6, 0.8, 1.2, 2.2, 2.9, 3, 2.3],
  },
  {
    title: 'قبض آب',
    category: 'آب',
    from: 'home',
    toman: 95e3,
    day: 22,
    months: evenMonths,
    season: [1, 1, 1.2, 1.4, 1.4, 1.3, 1, 1, 0.9, 0.9, 0.9, 1],
  },
  {
    title: 'سرویس مدرسه‌ی هستی',
    category: 'مدرسه و دانشگاه',
    from: 'home',
    toman: 95e4,
    day: 3,
    months: [7, 8, 9, 10, 11, 12, 1, 2],
    newPriceIn: 7,
  },
  { title: 'کلاس زبان هستی', category: 'کلاس', from: 'home', toman: 14e5, day: 10, months: [1, 4, 7, 10] },
  { title: 'سود سپرده', category: 'سود بانکی', from: 'saving', toman: 0, day: 2 },
];

/**
 * Something that comes once a year, on a fixed Jalali date.
 */
interface Occasion {
  readonly month: number;
  readonly day: number;
  readonly title: string;
  readonly category: string;
  readonly from: Purse;
  /**
   * In tomans, and positive for gifts and bonuses received as well as for what is spent.
   */
  readonly toman: number;
}

/**
 * Takes its values by position. Title and category are both plain strings, and month and day both
 * numbers, so the compiler will not notice if two of them are swapped.
 */
const occasion = (
  month: number,
  day: number,
  title: string,
  category: string,
  from: Purse,
  toman: number,
): Occasion => ({
  month,
  day,
  title,
  category,
  from,
  toman,
});

/**
 * In the order of the year, by month and then day. The last month shows why the days matter: the
 * two bonuses, 39,800,000 together, come on days 10 and 14, before the 12,800,000 spent from day
 * 16 on. As with the dues, no day is later than 29, so the dates exist in each year.
 */
export const occasions: readonly Occasion[] = [
  occasion(1, 1, 'عیدی بچه‌های فامیل', 'هدیه و مهمانی', 'cash', 15e5),
  occasion(1, 2, 'عیدی از مادربزرگ', 'پاداش و عیدی', 'cash', 800e3),
  occasion(1, 6, 'اقامت اصفهان', 'سفر', 'home', 42e5),
  occasion(1, 7, 'شام در نقش جهان', 'رستوران', 'home', 900e3),
  occasion(1, 9, 'سوغاتی و صنایع دستی', 'سفر', 'home', 13e5),
  occasion(1, 13, 'خرید سیزده‌به‌در', 'خوراک خانه', 'home', 700e3),
  occasion(3, 17, 'بیمه‌ی شخص ثالث', 'بیمه', 'amir', 32e5),
  occasion(4, 12, 'تولد هستی', 'هدیه و مهمانی', 'home', 24e5),
  occasion(5, 14, 'ویلای شمال', 'سفر', 'home', 39e5),
  occasion(5, 16, 'ماهی و ناهار لب ساحل', 'سفر', 'home', 800e3),
  occasion(6, 20, 'شهریه‌ی مدرسه', 'مدرسه و دانشگاه', 'nargess', 62e5),
  occasion(6, 27, 'کیف و کفش مدرسه', 'پوشاک', 'home', 19e5),
  occasion(8, 3, 'هدیه‌ی تولد امیر', 'هدیه و مهمانی', 'nargess', 13e5),
  occasion(8, 25, 'لباس گرم', 'پوشاک', 'home', 27e5),
  occasion(9, 29, 'آجیل و هندوانه‌ی شب یلدا', 'هدیه و مهمانی', 'home', 14e5),
  occasion(10, 20, 'هدیه‌ی روز مادر', 'هدیه و مهمانی', 'amir', 17e5),
  occasion(11, 22, 'بیمه‌ی تکمیلی', 'بیمه', 'nargess', 21e5),
  occasion(12, 10, 'عیدی و پاداش نرگس', 'پاداش و عیدی', 'nargess', 186e5),
  occasion(12, 14, 'عیدی و پاداش امیر', 'پاداش و عیدی', 'amir', 212e5),
  occasion(12, 16, 'خانه‌تکانی', 'وسایل خانه', 'home', 16e5),
  occasion(12, 18, 'لباس عید بچه‌ها', 'پوشاک', 'home', 42e5),
  occasion(12, 22, 'لباس عید', 'پوشاک', 'nargess', 36e5),
  occasion(12, 25, 'آجیل و شیرینی عید', 'هدیه و مهمانی', 'home', 34e5),
];
