// The rewards and the rules of inviting friends that come with the app. The office may change all of them.
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findStored, writeRecord } from '#server/store/records.ts';

/**
 * Under these kinds the rules are stored. With another name the stored records would no longer be
 * found, and provideRules would write the given ones anew beside them.
 */
export const rewardKind = 'padash-tarif';
export const tierKind = 'moaref-pelekan';
export const conditionKind = 'moaref-shart';

/**
 * Title and description hold all three languages here; only the first of each goes into the
 * record.
 */
interface Given extends Doc {
  readonly title: TextTriple;
  readonly description: TextTriple;
}

/**
 * The key becomes the id of the record and the position here its tartib. Numbers in a description
 * are plain text: the 20 of 'monthly-records' stands there and in shartMeghdar, and both have to
 * change together.
 */
const rewards: Readonly<Record<string, Given>> = {
  'monthly-records': {
    title: ['یک ماه با حساب‌وکتاب', 'A month of keeping track', 'شهر كامل من التسجيل'],
    description: ['در یک ماه ۲۰ تراکنش ثبت کن.', 'Record 20 transactions in a month.', 'سجّل ٢٠ معاملة خلال شهر.'],
    mablagh: 10_000,
    noe: 'khodkar',
    tekrar: 'mahane',
    namad: 'star',
    shartKey: 'transaction',
    shartMeghdar: 20,
  },
  'first-goal': {
    title: ['اولین هدف پس‌انداز', 'Your first savings goal', 'أول هدف ادخار'],
    description: ['بگو برای چه پس‌انداز می‌کنی.', 'Say what you are saving for.', 'قل لنا لماذا تدخر.'],
    mablagh: 5000,
    noe: 'khodkar',
    tekrar: 'yekbar',
    namad: 'other',
    shartKey: 'hadaf',
    shartMeghdar: 1,
  },
  'told-others': {
    title: ['معرفی وارنو به دوستانت', 'Tell others about Varnu', 'عرّف الآخرين بوارنو'],
    description: [
      'در صفحه‌ات لینک دعوتت را بگذار و نشانی‌اش را برایمان بفرست.',
      'Put your invite link on your page and send us the address.',
      'ضع رابط دعوتك في صفحتك وأرسل لنا عنوانها.',
    ],
    mablagh: 30_000,
    noe: 'dasti',
    tekrar: 'mahane',
    namad: 'instagram',
    link: '/app/moaref',
  },
  opinion: {
    title: ['نظرت درباره‌ی وارنو', 'Your opinion of Varnu', 'رأيك في وارنو'],
    description: [
      'بنویس چه چیزی خوب است و چه چیزی کم دارد.',
      'Tell us what is good and what is missing.',
      'اكتب ما يعجبك وما ينقص.',
    ],
    mablagh: 20_000,
    noe: 'dasti',
    tekrar: 'yekbar',
    namad: 'star',
  },
};

/**
 * Each tedad may occur once: the office's own check refuses a second tier for the same number.
 */
const tiers: Readonly<Record<string, Doc>> = {
  'friends-3': { tedad: 3, padash: 100_000, faal: true },
  'friends-5': { tedad: 5, padash: 200_000, faal: true },
  'friends-10': { tedad: 10, padash: 500_000, faal: true },
};
/**
 * The emkanKey has to be one of the abilities that can be counted, the same names that shartKey
 * takes in a reward.
 */
const conditions: Readonly<Record<string, Doc>> = {
  'first-records': { emkanKey: 'transaction', meghdar: 3, tartib: 0, faal: true },
};

/** Once: what the office made of them since stays. Runs inside a transaction. */
export function provideRules(db: Database) {
  // The language triples are taken out and their first texts stored as onvan and tozihat. The
  // index gives tartib, so 'monthly-records' gets 0 and 'opinion' 3.
  const docs = Object.entries(rewards).map(([id, { title, description, ...doc }], tartib) => {
    const said = { onvan: title[0], tozihat: description[0] };
    return [id, { ...said, ...doc, faal: true, tartib }] as const;
  });
  // Rewards come as pairs of id and document already; tiers and conditions are stored just as they
  // are written above.
  const all = { [rewardKind]: docs, [tierKind]: Object.entries(tiers), [conditionKind]: Object.entries(conditions) };
  for (const [kind, entries] of Object.entries(all)) {
    for (const [id, doc] of entries) {
      // A number changed in the constants above therefore reaches only a database that lacks the
      // record: where 'first-goal' is stored with 5000, it stays 5000.
      if (!findStored(db, everybody, kind, id)) writeRecord(db, everybody, kind, id, { doc, derived: true });
    }
  }
}

/** Whether it came with the app. */
export const isGiven = (rewardId: string): boolean => Object.hasOwn(rewards, rewardId);

/**
 * Records and claims hold only the first text, so that text is the key to its other languages.
 * Four rewards give eight entries, a title and a description each. Once the office changes a
 * single letter, the text is no longer found and inLanguages repeats it for every language.
 */
const ownWords = new Map(
  Object.values(rewards).flatMap(({ title, description }) =>
    [title, description].map((text) => [text[0], text] as const),
  ),
);

/** In all languages what came with the app; what the office wrote stands as it is. */
export const inLanguages = (text: string): TextTriple => ownWords.get(text) ?? [text, text, text];
