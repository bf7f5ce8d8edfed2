// The tasks that earn coins, as a table of the office.
import type { TextTriple } from '#core/model/language.ts';
import { RewardDefinition } from '#core/model/records/reward-definition.ts';
import { words } from '#core/model/words.ts';
import { rewardIcon } from '#features/wallet/index.ts';
import { type EditedRecords, RecordsPage } from '../../common/index.ts';
import { abilityChoicesProvider } from '../store/abilities.ts';
import { Coins } from './coins.tsx';

/**
 * Serves both the chip in a row and the choices in the form. The Record type asks for a label for
 * every value of noe, so a new kind doesn't compile until it is named here.
 */
const kinds: Readonly<Record<RewardDefinition['noe'], TextTriple>> = {
  khodkar: ['خودکار', 'Automatic', 'آلي'],
  dasti: ['دستی', 'Manual', 'يدوي'],
};
/**
 * Used in the same two places as the kinds. 'yekbar' also decides whether the form asks about
 * earlier deeds.
 */
const repeats: Readonly<Record<RewardDefinition['tekrar'], TextTriple>> = {
  yekbar: ['یک‌بار', 'Once', 'مرة واحدة'],
  mahane: ['ماهانه', 'Monthly', 'شهري'],
};
/**
 * Upper bound for the steps of the form: how often something must be done, and the display order.
 */
const most = 1_000_000;

/**
 * These two decide which fields the form shows. An automatic reward needs an ability and a count,
 * as the server does the counting; a manual one has a link and a symbol instead. Changing the type
 * in the form swaps one group for the other.
 */
const isAutomatic = ({ noe }: RewardDefinition) => noe === 'khodkar';
const isManual = ({ noe }: RewardDefinition) => noe === 'dasti';

/**
 * Everything the office table needs to list, add, edit and delete rewards. Automatic rewards pick
 * from the same ability choices as the referral conditions, so both offer only what the server
 * counts.
 */
const rewards: EditedRecords<RewardDefinition> = {
  path: 'admin/padash/tarif',
  right: 'padash_tarif',
  table: 'padash-tarif',
  record: RewardDefinition,
  editsByPost: true,
  // Two chips are there in each row, the type and the repeat; a third one appears only when the
  // reward is inactive. An automatic monthly reward that is switched off reads Automatic, Monthly,
  // Inactive, and is faded. mablagh is in coins, so it goes to Coins as it is.
  row: ({ onvan, mablagh, noe, tekrar, namad, faal }, t) => ({
    face: rewardIcon(namad),
    title: onvan,
    detail: <Coins coins={mablagh} />,
    chips: [
      { label: t(...kinds[noe]), variant: 'primary' },
      { label: t(...repeats[tekrar]) },
      ...(faal ? [] : [{ label: t('غیرفعال', 'Inactive', 'غير مفعّل') }]),
    ],
    isFaded: !faal,
  }),
  empty: {
    icon: 'emoji_events',
    title: ['هنوز پاداشی تعریف نشده', 'No reward defined yet', 'لم تُعرَّف مكافأة بعد'],
    message: [
      'با دکمه‌ی + پاداش تازه‌ای تعریف کن.',
      'Use the + button to define a new reward.',
      'استخدم زر + لتعريف مكافأة جديدة.',
    ],
  },
  deleting: {
    done: ['پاداش حذف شد', 'Reward deleted', 'حُذفت المكافأة'],
    question: [
      'پاداش‌های پرداخت‌شده سر جایشان می‌مانند؛ فقط کسی دیگر این پاداش را نمی‌گیرد.',
      'Rewards already paid out are untouched; this only stops anyone new from earning it.',
      'تبقى المكافآت المدفوعة كما هي؛ لكن لن يكسبها أحد بعد الآن.',
    ],
  },
  form: {
    new: ['پاداش جدید', 'New reward', 'مكافأة جديدة'],
    edit: ['ویرایش پاداش', 'Edit reward', 'تعديل المكافأة'],
    // A new reward starts without counting earlier deeds. The switch for it is hidden for many
    // rewards, so this gives the field a definite value even where nobody gets to see it.
    start: () => ({ gozashte: false }),
    fields: [
      { kind: 'text', name: 'onvan', label: words.title, required: true },
      { kind: 'text', name: 'tozihat', label: ['توضیح', 'Description', 'الوصف'], lines: 2 },
      {
        kind: 'amount',
        name: 'mablagh',
        label: words.amount,
        required: true,
        help: [
          'همین مقدار وارنوکوین به کیف پول می‌آید.',
          'The same number of VarnuCoin comes into the wallet.',
          'يصل العدد نفسه من وارنوكوين إلى المحفظة.',
        ],
      },
      { kind: 'choice', name: 'noe', label: ['نوع پاداش', 'Reward type', 'نوع المكافأة'], options: kinds },
      { kind: 'choice', name: 'tekrar', label: ['تکرار', 'Repeat', 'التكرار'], options: repeats },
      {
        kind: 'pick',
        name: 'shartKey',
        label: ['با چه کاری گرفته می‌شود؟', 'What earns it?', 'بماذا تُكسب؟'],
        options: abilityChoicesProvider,
        required: true,
        when: isAutomatic,
      },
      {
        kind: 'step',
        name: 'shartMeghdar',
        label: ['چند بار', 'How often', 'كم مرة'],
        least: 1,
        most,
        when: isAutomatic,
      },
      {
        kind: 'switch',
        name: 'gozashte',
        label: ['کارهای گذشته هم حساب شود', 'Earlier deeds count, too', 'تُحسب الأعمال السابقة أيضًا'],
        help: [
          'کسی که این کار را پیش از این کرده، پاداش را همین حالا می‌گیرد.',
          'Whoever has done it before gets the reward at once.',
          'من فعل ذلك من قبل يحصل على المكافأة فورًا.',
        ],
        // Both conditions must hold: an automatic reward given once shows the switch, while an
        // automatic monthly one or any manual one does not. Turning it on can pay many people at
        // once, as the help text warns, hence the cautious start value above.
        when: (reward) => isAutomatic(reward) && reward.tekrar === 'yekbar',
      },
      {
        kind: 'text',
        name: 'link',
        label: ['لینک', 'Link', 'الرابط'],
        latin: true,
        keyboard: 'url',
        help: [
          'جایی که کاربر برای انجام کار می‌رود.',
          'Where people go to do the task.',
          'المكان الذي يذهب إليه المستخدم لأداء المهمة.',
        ],
        when: isManual,
      },
      {
        kind: 'choice',
        name: 'namad',
        label: ['نماد', 'Symbol', 'الرمز'],
        options: {
          instagram: ['اینستاگرام', 'Instagram', 'إنستغرام'],
          bazaar: ['بازار', 'Bazaar', 'بازار'],
          myket: ['مایکت', 'Myket', 'مايكت'],
          telegram: ['تلگرام', 'Telegram', 'تيليغرام'],
          star: ['ستاره', 'Star', 'نجمة'],
          other: ['دیگر', 'Other', 'أخرى'],
        },
        when: isManual,
      },
      { kind: 'switch', name: 'faal', label: ['فعال', 'Active', 'نشط'] },
      { kind: 'step', name: 'tartib', label: ['ترتیب نمایش', 'Display order', 'ترتيب العرض'], most },
    ],
  },
};

/**
 * Sorted by tartib, the number set in the last field of the form, so that the office sees the
 * rewards in their display order.
 */
export const RewardsScreen = () => <RecordsPage query={{ sort: 'tartib' }} records={rewards} />;
