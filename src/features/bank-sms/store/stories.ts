// What reading bank messages would save, as a story of home for who does not let the app read them yet.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { paidBeforeEntered } from '#core/model/advice/came.ts';
import type { Texts } from '#core/model/language.ts';
import type { HomeStory, StoryStep } from '#core/model/story.ts';
import { isToldByBank } from '#core/model/told-by-bank.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { smsHistoryImportDoneProvider } from '#core/state/choices.ts';
import { textsProvider } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { smsAccessProvider } from './access.ts';
import { areMessagesReadProvider } from './accounts.ts';

const fewestRecorded = 10;
/** Those that were typed: neither a bank's message nor what a loan had paid before it was entered. Half of them would be too few to speak of. */
const countProvider = atom((get) => {
  const all = get(firstFetchProvider) === 'done' ? get(collections.transaction.listProvider) : undefined;
  const before = paidBeforeEntered(get(collections.aghsat.listProvider) ?? []);
  return all?.filter((transaction) => !isToldByBank(transaction) && !before.has(transaction.id)).length ?? 0;
});

const benefitsOf = (t: Texts): readonly StoryStep[] => [
  {
    key: 'byItself',
    title: t('خودش تشخیص می‌ده', 'It figures it out itself', 'يتعرف عليها بنفسه'),
    note: t(
      'واریز و برداشت رو مستقیم از پیامکِ بانک می‌خونه؛ تو چیزی تایپ نمی‌کنی',
      'Reads deposits and withdrawals straight from your bank SMS — you don’t type a thing',
      'يقرأ الإيداعات والسحوبات مباشرة من رسائل البنك دون أن تكتب شيئًا',
    ),
  },
  {
    key: 'oneTap',
    title: t('فقط یه لمس تأیید', 'Just one tap to confirm', 'لمسة واحدة للتأكيد'),
    note: t(
      'تا «ثبت خودکار از پیامک» رو روشن نکنی، منتظر می‌مونه که با یه لمس تأییدش کنی',
      'Until you turn on “Auto-capture from SMS”, it waits for you to confirm it with one tap',
      'ما لم تُفعّل «الالتقاط التلقائي من الرسائل»، تنتظر حتى تؤكدها بلمسة واحدة',
    ),
  },
  {
    key: 'onThisPhone',
    title: t('رو گوشیت می‌مونه', 'Stays on your phone', 'يبقى على هاتفك'),
    note: t(
      'متنِ پیامک‌هات جایی فرستاده نمی‌شه؛ همه چیز روی گوشیِ خودت انجام می‌شه',
      'Your SMS text is never sent anywhere — everything happens on your own phone',
      'لا يُرسل نص رسائلك إلى أي مكان؛ كل شيء يتم على هاتفك',
    ),
  },
];

export const discoveryStories: StorySource = {
  place: 'discoveries',
  stories: atom((get): readonly HomeStory[] => {
    const isPossible = get(smsAccessProvider).isSupported && get(permissionSetProvider).allows('sms_sender_list');
    if (!isPossible) return [];
    const t = get(textsProvider);
    const count = get(countProvider);
    const common = { kind: 'discovery', tone: 'neutral', kicker: t('امکانات', 'Tips', 'ميزات') } as const;
    if (!get(areMessagesReadProvider)) {
      if (count < fewestRecorded) return [];
      const action = { label: t('ببین چطور', 'See how', 'شاهد كيف'), kind: '/app/sms-onboarding' };
      return [
        {
          ...common,
          id: 'discovery:bank_sms',
          topic: 'discovery.bank_sms',
          domain: 'bankSms',
          priority: 20,
          title: t(
            `${count} تراکنش رو دستی ثبت کردی`,
            `You logged ${count} transactions by hand`,
            `سجّلت ${count} معاملة يدويًا`,
          ),
          body: t(
            'پیامکِ بانکی رو وصل کن تا از این به بعد فقط تأییدشون کنی.',
            'Connect bank SMS, and from now on you only confirm them.',
            'اربط رسائل البنك، وما عليك من الآن إلا تأكيدها.',
          ),
          action,
          slides: [
            {
              ...common,
              id: 'discovery:bank_sms:benefit',
              topic: 'discovery.bank_sms',
              domain: 'bankSms',
              frame: 'benefit',
              title: t('دیگه دستی چیزی تایپ نکن', 'No more typing everything by hand', 'لا مزيد من الكتابة اليدوية'),
              steps: benefitsOf(t),
              action,
            },
          ],
        },
      ];
    }
    if (get(smsHistoryImportDoneProvider)) return [];
    return [
      {
        ...common,
        id: 'discovery:bank_sms_history',
        topic: 'discovery.bank_sms_history',
        domain: 'bankSmsHistory',
        priority: 15,
        title: t(
          'سه ماهِ گذشته‌ات در پیامک‌های بانکی است',
          'Your last three months are in your bank SMS',
          'أشهرك الثلاثة الماضية في رسائل البنك',
        ),
        body: t(
          'تراکنش‌های ثبت‌نشده‌ی این سه ماه را پیدا می‌کنیم و تو مرور و تأیید می‌کنی؛ تکراری‌ها خودکار کنار می‌روند.',
          'We find the unrecorded transactions of these three months and you review and confirm them; duplicates are skipped automatically.',
          'نجد المعاملات غير المسجّلة لهذه الأشهر الثلاثة وأنت تراجعها وتؤكدها؛ تُستبعد المكررات تلقائيًا.',
        ),
        action: { label: t('پیدا کن', 'Find them', 'ابحث عنها'), kind: '/app/sms-import' },
      },
    ];
  }),
};
