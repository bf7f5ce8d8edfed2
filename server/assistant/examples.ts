// What is recorded by a single sentence, and how that sentence sounds, with the names of the household itself.
import { isOpenGoal } from '#core/model/goals/goal.ts';
import type { Texts } from '#core/model/language.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Basis } from '#server/features/plan/basis.ts';

/**
 * Both lists keep the order of the records, which matters: the sentences take the first two
 * accounts and the first goal, and ignore the rest.
 */
interface Names {
  readonly accounts: readonly string[];
  readonly goals: readonly string[];
}

/** Undefined where the household lacks what the sentence would name. */
type Example = (t: Texts, names: Names) => string | undefined;

/**
 * Functions and not finished texts, so that language and names are settled at each call. The three
 * wordings stand in the order Persian, English, Arabic.
 */
export const examples: Readonly<Record<string, Example>> = {
  record_expense: (t) =>
    t('۲۵۰ هزار تومن ناهار خرج کردم', 'I spent 250 thousand toman on lunch', 'أنفقت 250 ألف تومان على الغداء'),
  record_income: (t) =>
    t('۵۰ میلیون تومان حقوق گرفتم', 'I received my salary of 50 million toman', 'استلمت راتبي 50 مليون تومان'),
  // The Arabic wording has figures of its own at the same price: 15 grams at 11 million each make
  // 165 million.
  buy_asset: (t) =>
    t(
      'یک گرم طلا خریدم ۱۱ میلیون تومان',
      'I bought 1 gram of gold for 11 million toman',
      'اشتريت 15 غرام ذهب بـ 165 مليون تومان',
    ),
  budget: (t) =>
    t(
      'برای رستوران ماهی ۲ میلیون بودجه بذار',
      'Set a 2 million monthly budget for Restaurant',
      'حدّد ميزانية شهرية بمليونين للمطعم',
    ),
  reminder: (t) =>
    t('فردا ساعت ۵ عصر یادم بینداز زنگ بزنم', 'Remind me tomorrow at 5 pm to call', 'ذكّرني غدًا الساعة 5 مساءً بأن أتصل'),
  // Needs two accounts: with one, `to` is undefined and there is no sentence, rather than one with
  // a gap in it. An empty name counts as lacking, too.
  transfer: (t, { accounts: [from, to] }) =>
    from && to
      ? t(
          `۵ میلیون تومان از ${from} به ${to} انتقال بده`,
          `Transfer 5 million toman from ${from} to ${to}`,
          `حوّل 5 مليون تومان من ${from} إلى ${to}`,
        )
      : undefined,
  edit_goal: (t, { goals: [goal] }) =>
    goal
      ? t(
          `هدف ${goal} را ۱۰۰ میلیون تومان کن`,
          `Set the goal ${goal} to 100 million toman`,
          `اجعل هدف ${goal} 100 مليون تومان`,
        )
      : undefined,
  // Names the same goal as `edit_goal`, so without an open goal both are undefined.
  goal_deposit: (t, { goals: [goal] }) =>
    goal
      ? t(
          `۲ میلیون تومان برای هدف ${goal} کنار گذاشتم`,
          `I saved 2 million toman for my goal ${goal}`,
          `ادخرت 2 مليون تومان لهدف ${goal}`,
        )
      : undefined,
};

/**
 * Goals are filtered while they are still records, since their names alone no longer tell which
 * are open; a goal that is not open thus can't take the first place.
 */
export const exampleNames = ({ recordsOf }: Pick<Basis, 'recordsOf'>): Names => ({
  accounts: recordsOf('hesab-banki', HesabBanki).map(({ name }) => name),
  goals: recordsOf('hadaf', Hadaf)
    .filter(isOpenGoal)
    .map(({ onvan }) => onvan),
});
