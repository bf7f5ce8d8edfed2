// What everybody is given at the beginning, in the languages of the app. Records know only the Persian names; whatever
// somebody has renamed is called as they wrote it.
import { memberOf } from './json.ts';
import type { AppLanguage } from './language.ts';

/**
 * The key is the Persian name as records hold it. The pair is read by position, English before
 * Arabic.
 */
type Names = Readonly<Record<string, readonly [english: string, arabic: string]>>;

/**
 * A key must equal the stored name to the letter, joiners included, or its records stay
 * untranslated. Within one kind no translation should stand for two names, since the way back
 * keeps only the later one.
 */
const categories: Names = {
  'خوراک خانه': ['Groceries', 'البقالة'],
  سوپرمارکت: ['Supermarket', 'سوبرماركت'],
  'میوه و سبزی': ['Fruit and vegetables', 'فواكه وخضار'],
  نان: ['Bread', 'خبز'],
  'گوشت و مرغ': ['Meat and chicken', 'لحوم ودجاج'],
  'بیرون‌بر و رستوران': ['Eating out', 'مطاعم ووجبات جاهزة'],
  رستوران: ['Restaurant', 'مطعم'],
  کافه: ['Café', 'مقهى'],
  خانه: ['Home', 'المنزل'],
  اجاره: ['Rent', 'إيجار'],
  'شارژ ساختمان': ['Building charge', 'رسوم المبنى'],
  تعمیرات: ['Repairs', 'إصلاحات'],
  'وسایل خانه': ['Household goods', 'أغراض المنزل'],
  قبض‌ها: ['Bills', 'فواتير'],
  برق: ['Electricity', 'كهرباء'],
  آب: ['Water', 'ماء'],
  گاز: ['Gas', 'غاز'],
  اینترنت: ['Internet', 'إنترنت'],
  موبایل: ['Mobile', 'جوال'],
  رفت‌وآمد: ['Transport', 'مواصلات'],
  بنزین: ['Petrol', 'بنزين'],
  تاکسی: ['Taxi', 'تاكسي'],
  'مترو و اتوبوس': ['Metro and bus', 'مترو وحافلة'],
  'سرویس و تعمیر خودرو': ['Car service and repair', 'صيانة السيارة'],
  سلامت: ['Health', 'صحة'],
  پزشک: ['Doctor', 'طبيب'],
  دارو: ['Medicine', 'أدوية'],
  آموزش: ['Education', 'تعليم'],
  'مدرسه و دانشگاه': ['School and university', 'مدرسة وجامعة'],
  کلاس: ['Classes', 'دورات'],
  پوشاک: ['Clothes', 'ملابس'],
  'آرایش و بهداشت': ['Personal care', 'عناية شخصية'],
  'تفریح و سفر': ['Leisure and travel', 'ترفيه وسفر'],
  سفر: ['Travel', 'سفر'],
  'سینما و سرگرمی': ['Cinema and fun', 'سينما وتسلية'],
  فرزند: ['Children', 'أطفال'],
  'هدیه و مهمانی': ['Gifts and parties', 'هدايا وضيافة'],
  بیمه: ['Insurance', 'تأمين'],
  سرمایه‌گذاری: ['Investment', 'استثمار'],
  'قسط و وام': ['Installments and loans', 'أقساط وقروض'],
  'سایر هزینه‌ها': ['Other expenses', 'مصاريف أخرى'],
  حقوق: ['Salary', 'راتب'],
  'پاداش و عیدی': ['Bonuses', 'مكافآت وعيدية'],
  'کار آزاد': ['Freelance work', 'عمل حر'],
  'سود بانکی': ['Bank interest', 'فوائد بنكية'],
  'سایر درآمدها': ['Other income', 'دخل آخر'],
  'انتقال بین حساب‌ها': ['Between own accounts', 'بين الحسابات'],
};

/**
 * Kinds are kept apart because the same word may mean different things: "Cash" leads back to one
 * name for an account and to another for a way of paying.
 */
const given: Readonly<Record<string, Names>> = {
  'transaction-category': categories,
  'hesab-banki': { 'کیف پول نقدی': ['Cash', 'نقد'] },
  ravesh_pardakht: {
    نقدی: ['Cash', 'نقدًا'],
    کارت‌خوان: ['Card terminal', 'جهاز البطاقات'],
    'کارت به کارت': ['Card to card', 'من بطاقة إلى بطاقة'],
    'پرداخت اینترنتی': ['Online payment', 'دفع إلكتروني'],
    چک: ['Cheque', 'شيك'],
  },
  role: {
    کاربر: ['User', 'مستخدم'],
    پشتیبان: ['Support agent', 'موظف الدعم'],
    'مدیر سامانه': ['System admin', 'مدير النظام'],
  },
};

export const isGivenKind = (kind: string) => kind in given;

/** @param name as the record has it */
export function givenName(kind: string, name: string, language: AppLanguage): string {
  // An unknown kind gets an empty table, and an unknown name stands in for both translations, so
  // renamed things read the same in every language.
  const [english, arabic] = memberOf(given[kind] ?? {}, name) ?? [name, name];
  return { fa: name, en: english, ar: arabic }[language];
}

/** The record as its reader calls it; the very same object where nothing changes. */
export function calledIn<T extends object>(language: AppLanguage, kind: string, record: T): T {
  // Records of any shape may come in, so the name is taken as unknown and translated only if it is
  // a string.
  const { name } = record as { readonly name?: unknown };
  const called = typeof name === 'string' ? givenName(kind, name, language) : name;
  // Returning the same object lets callers compare by reference; in Persian this is always the
  // case. Otherwise a shallow copy carries the new name and the record itself keeps its Persian
  // one.
  return called === name ? record : { ...record, name: called };
}

/**
 * Built once on loading, with both translations as keys: "Bread" and "خبز" each lead to "نان". A
 * Persian name usually has no entry of its own, so recordedName hands it back as it came. A Map
 * finds only what was put in, whereas a plain object would also answer to inherited names such as
 * "constructor".
 */
const recorded = Object.fromEntries(
  Object.entries(given).map(([kind, names]) => [
    kind,
    new Map(Object.entries(names).flatMap(([persian, others]) => others.map((name) => [name, persian] as const))),
  ]),
);

/** The other way round, from any language: what a name means does not depend on who reads it. */
export const recordedName = (kind: string, name: string): string => recorded[kind]?.get(name) ?? name;
