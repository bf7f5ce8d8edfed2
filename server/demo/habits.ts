// How the demo family lives: what it buys from day to day, what falls due every month and what every year brings.
// Amounts are tomans at the start of the data; prices rise from there.

export type Purse = 'cash' | 'home' | 'nargess' | 'amir' | 'saving';

export interface Habit {
  readonly titles: readonly string[];
  readonly category: string;
  readonly from: Purse;
  readonly toman: readonly [least: number, most: number];
  /** The usual number of days between two times. */
  readonly days: number;
  readonly hours: readonly [earliest: number, latest: number];
  /** Only on these days of the week; 1 = Saturday. */
  readonly weekdays?: readonly number[];
  /** Only in these months. */
  readonly months?: readonly number[];
}

const schoolMonths = [1, 2, 7, 8, 9, 10, 11, 12];
const weekend = [6, 7];

export const habits: readonly Habit[] = [
  { titles: ['نان سنگک', 'نان بربری', 'نان لواش'], category: 'نان', from: 'cash', toman: [12e3, 45e3], days: 2.5, hours: [7, 9] },
  { titles: ['سوپر محله', 'شیر و پنیر و تخم‌مرغ', 'خرید خانه', 'ماست و نوشابه'], category: 'سوپرمارکت', from: 'home', toman: [90e3, 420e3], days: 2.6, hours: [17, 21] },
  { titles: ['خرید ماهانه از فروشگاه', 'برنج و روغن'], category: 'سوپرمارکت', from: 'home', toman: [14e5, 26e5], days: 29, hours: [10, 20] },
  { titles: ['میوه و تره‌بار', 'سبزی خوردن', 'میوه‌فروشی'], category: 'میوه و سبزی', from: 'home', toman: [110e3, 380e3], days: 6, hours: [16, 20] },
  { titles: ['مرغ', 'گوشت چرخ‌کرده', 'قصابی', 'ماهی'], category: 'گوشت و مرغ', from: 'home', toman: [320e3, 95e4], days: 13, hours: [11, 19] },
  { titles: ['شام بیرون', 'رستوران با بچه‌ها', 'پیتزا', 'چلوکباب'], category: 'رستوران', from: 'home', toman: [380e3, 95e4], days: 17, hours: [20, 22], weekdays: weekend },
  { titles: ['کافه با دوستان', 'قهوه', 'بستنی'], category: 'کافه', from: 'nargess', toman: [70e3, 240e3], days: 10, hours: [16, 20] },
  { titles: ['ناهار سر کار'], category: 'رستوران', from: 'amir', toman: [80e3, 150e3], days: 8, hours: [12, 14], weekdays: [1, 2, 3, 4, 5] },
  { titles: ['بنزین'], category: 'بنزین', from: 'amir', toman: [60e3, 150e3], days: 9, hours: [7, 21] },
  { titles: ['تاکسی اینترنتی', 'آژانس'], category: 'تاکسی', from: 'nargess', toman: [45e3, 130e3], days: 5, hours: [8, 19] },
  { titles: ['شارژ کارت مترو'], category: 'مترو و اتوبوس', from: 'nargess', toman: [50e3, 50e3], days: 24, hours: [7, 9] },
  { titles: ['معاینه‌ی دکتر', 'متخصص اطفال', 'آزمایش خون'], category: 'پزشک', from: 'home', toman: [150e3, 480e3], days: 48, hours: [16, 20] },
  { titles: ['داروخانه', 'داروی سرماخوردگی', 'ویتامین'], category: 'دارو', from: 'home', toman: [60e3, 350e3], days: 26, hours: [17, 21] },
  { titles: ['شارژ سیم‌کارت', 'بسته‌ی اینترنت همراه'], category: 'موبایل', from: 'home', toman: [40e3, 110e3], days: 15, hours: [9, 22] },
  { titles: ['شامپو و خمیردندان', 'مواد شوینده', 'کرم ضدآفتاب'], category: 'آرایش و بهداشت', from: 'home', toman: [120e3, 450e3], days: 25, hours: [17, 20] },
  { titles: ['آرایشگاه'], category: 'آرایش و بهداشت', from: 'nargess', toman: [250e3, 700e3], days: 50, hours: [10, 17] },
  { titles: ['سینما', 'شهربازی با هستی و پارسا', 'تئاتر عروسکی'], category: 'سینما و سرگرمی', from: 'home', toman: [180e3, 480e3], days: 36, hours: [17, 20], weekdays: weekend },
  { titles: ['پوشک و دستمال', 'اسباب‌بازی پارسا', 'لباس بچه'], category: 'فرزند', from: 'home', toman: [150e3, 620e3], days: 21, hours: [11, 20] },
  { titles: ['لوازم‌تحریر هستی', 'کتاب کمک‌درسی'], category: 'مدرسه و دانشگاه', from: 'home', toman: [80e3, 350e3], days: 30, hours: [16, 20], months: schoolMonths },
  { titles: ['کارت به کارت', 'خرید اینترنتی', 'خرید'], category: 'سایر هزینه‌ها', from: 'home', toman: [60e3, 540e3], days: 19, hours: [10, 23] },
  { titles: ['لوله‌کش', 'تعمیر ماشین لباسشویی', 'رنگ و ابزار'], category: 'تعمیرات', from: 'home', toman: [250e3, 12e5], days: 75, hours: [10, 18] },
  { titles: ['تعویض روغن', 'لنت ترمز', 'کارواش'], category: 'سرویس و تعمیر خودرو', from: 'amir', toman: [180e3, 13e5], days: 70, hours: [9, 18] },
  { titles: ['ترجمه‌ی مقاله', 'ویرایش کتاب'], category: 'کار آزاد', from: 'nargess', toman: [12e5, 38e5], days: 52, hours: [10, 18] },
];

export interface Due {
  readonly title: string;
  readonly category: string;
  readonly from: Purse;
  readonly toman: number;
  /** The day of the month. */
  readonly day: number;
  readonly months?: readonly number[];
  /** How much more or less it is in each month. */
  readonly season?: readonly number[];
  /** The month in which the year's new price begins; without one the price follows the market. */
  readonly newPriceIn?: number;
  /** The app knows it as a recurring payment. */
  readonly rule?: true;
}

const oddMonths = [1, 3, 5, 7, 9, 11];
const evenMonths = [2, 4, 6, 8, 10, 12];

export const dues: readonly Due[] = [
  { title: 'حقوق نرگس', category: 'حقوق', from: 'nargess', toman: 148e5, day: 28, newPriceIn: 1, rule: true },
  { title: 'حقوق امیر', category: 'حقوق', from: 'amir', toman: 192e5, day: 29, newPriceIn: 1, rule: true },
  { title: 'اجاره‌ی خانه', category: 'اجاره', from: 'home', toman: 78e5, day: 5, newPriceIn: 7, rule: true },
  { title: 'شارژ ساختمان', category: 'شارژ ساختمان', from: 'home', toman: 45e4, day: 8, newPriceIn: 1, rule: true },
  { title: 'اینترنت خانه', category: 'اینترنت', from: 'home', toman: 23e4, day: 12, newPriceIn: 4, rule: true },
  { title: 'قسط وام خودرو', category: 'قسط و وام', from: 'amir', toman: 31e5, day: 15, newPriceIn: 0 },
  { title: 'قبض برق', category: 'برق', from: 'home', toman: 16e4, day: 18, months: evenMonths, season: [1, 1, 1.6, 3, 3.4, 2.6, 1.4, 1, 0.9, 0.9, 0.9, 1] },
  { title: 'قبض گاز', category: 'گاز', from: 'home', toman: 11e4, day: 20, months: oddMonths, season: [1.4, 1, 0.7, 0.6, 0.6, 0.6, 0.8, 1.2, 2.2, 2.9, 3, 2.3] },
  { title: 'قبض آب', category: 'آب', from: 'home', toman: 95e3, day: 22, months: evenMonths, season: [1, 1, 1.2, 1.4, 1.4, 1.3, 1, 1, 0.9, 0.9, 0.9, 1] },
  { title: 'سرویس مدرسه‌ی هستی', category: 'مدرسه و دانشگاه', from: 'home', toman: 95e4, day: 3, months: [7, 8, 9, 10, 11, 12, 1, 2], newPriceIn: 7 },
  { title: 'کلاس زبان هستی', category: 'کلاس', from: 'home', toman: 14e5, day: 10, months: [1, 4, 7, 10] },
  { title: 'سود سپرده', category: 'سود بانکی', from: 'saving', toman: 0, day: 2 },
];

export interface Occasion {
  readonly month: number;
  readonly day: number;
  readonly title: string;
  readonly category: string;
  readonly from: Purse;
  readonly toman: number;
}

export const occasions: readonly Occasion[] = [
  { month: 1, day: 1, title: 'عیدی بچه‌های فامیل', category: 'هدیه و مهمانی', from: 'cash', toman: 15e5 },
  { month: 1, day: 2, title: 'عیدی از مادربزرگ', category: 'پاداش و عیدی', from: 'cash', toman: 8e5 },
  { month: 1, day: 6, title: 'اقامت اصفهان', category: 'سفر', from: 'home', toman: 42e5 },
  { month: 1, day: 7, title: 'شام در نقش جهان', category: 'رستوران', from: 'home', toman: 9e5 },
  { month: 1, day: 9, title: 'سوغاتی و صنایع دستی', category: 'سفر', from: 'home', toman: 13e5 },
  { month: 1, day: 13, title: 'خرید سیزده‌به‌در', category: 'خوراک خانه', from: 'home', toman: 7e5 },
  { month: 3, day: 17, title: 'بیمه‌ی شخص ثالث', category: 'بیمه', from: 'amir', toman: 32e5 },
  { month: 4, day: 12, title: 'تولد هستی', category: 'هدیه و مهمانی', from: 'home', toman: 24e5 },
  { month: 5, day: 14, title: 'ویلای شمال', category: 'سفر', from: 'home', toman: 39e5 },
  { month: 5, day: 16, title: 'ماهی و ناهار لب ساحل', category: 'سفر', from: 'home', toman: 8e5 },
  { month: 6, day: 20, title: 'شهریه‌ی مدرسه', category: 'مدرسه و دانشگاه', from: 'nargess', toman: 62e5 },
  { month: 6, day: 27, title: 'کیف و کفش مدرسه', category: 'پوشاک', from: 'home', toman: 19e5 },
  { month: 8, day: 3, title: 'هدیه‌ی تولد امیر', category: 'هدیه و مهمانی', from: 'nargess', toman: 13e5 },
  { month: 8, day: 25, title: 'لباس گرم', category: 'پوشاک', from: 'home', toman: 27e5 },
  { month: 9, day: 29, title: 'آجیل و هندوانه‌ی شب یلدا', category: 'هدیه و مهمانی', from: 'home', toman: 14e5 },
  { month: 10, day: 20, title: 'هدیه‌ی روز مادر', category: 'هدیه و مهمانی', from: 'amir', toman: 17e5 },
  { month: 11, day: 22, title: 'بیمه‌ی تکمیلی', category: 'بیمه', from: 'nargess', toman: 21e5 },
  { month: 12, day: 10, title: 'عیدی و پاداش نرگس', category: 'پاداش و عیدی', from: 'nargess', toman: 186e5 },
  { month: 12, day: 14, title: 'عیدی و پاداش امیر', category: 'پاداش و عیدی', from: 'amir', toman: 212e5 },
  { month: 12, day: 16, title: 'خانه‌تکانی', category: 'وسایل خانه', from: 'home', toman: 16e5 },
  { month: 12, day: 18, title: 'لباس عید بچه‌ها', category: 'پوشاک', from: 'home', toman: 42e5 },
  { month: 12, day: 22, title: 'لباس عید', category: 'پوشاک', from: 'nargess', toman: 36e5 },
  { month: 12, day: 25, title: 'آجیل و شیرینی عید', category: 'هدیه و مهمانی', from: 'home', toman: 34e5 },
];
