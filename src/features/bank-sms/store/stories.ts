// What reading bank messages would save, as a story of home for who does not let the app read them yet.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { HomeStory } from '#core/model/story.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { smsHistoryImportDoneProvider, smsOnboardedProvider } from '#core/state/choices.ts';
import { textsProvider } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { smsAccessProvider } from './access.ts';

const fewestRecorded = 10;
/** Half of them would be too few to speak of. */
const countProvider = atom((get) =>
  get(firstFetchProvider) === 'done' ? (get(collections.transaction.listProvider)?.length ?? 0) : 0,
);

export const discoveryStories: StorySource = {
  place: 'discoveries',
  stories: atom((get): readonly HomeStory[] => {
    const isPossible = get(smsAccessProvider).isSupported && get(permissionSetProvider).allows('sms_sender_list');
    if (!isPossible) return [];
    const t = get(textsProvider);
    const count = get(countProvider);
    const common = { kind: 'discovery', tone: 'neutral', kicker: t('امکانات', 'Tips', 'ميزات') } as const;
    if (!get(smsOnboardedProvider)) {
      if (count < fewestRecorded) return [];
      return [
        {
          ...common,
          ...{ id: 'discovery:bank_sms', topic: 'discovery.bank_sms', domain: 'bankSms', priority: 20 },
          title: t(
            `${count} تراکنش رو دستی ثبت کردی`,
            `You logged ${count} transactions by hand`,
            `سجّلت ${count} معاملة يدويًا`,
          ),
          body: t(
            'پیامکِ بانکی رو وصل کن تا از این به بعد خودش ثبت بشه.',
            "Connect bank SMS and they'll be recorded for you from now on.",
            'اربط رسائل البنك لتُسجَّل تلقائيًا من الآن.',
          ),
          action: { label: t('ببین چطور', 'See how', 'شاهد كيف'), kind: '/app/sms-onboarding' },
        },
      ];
    }
    if (get(smsHistoryImportDoneProvider)) return [];
    return [
      {
        ...common,
        ...{ id: 'discovery:bank_sms_history', topic: 'discovery.bank_sms_history', domain: 'bankSmsHistory' },
        priority: 15,
        title: t(
          'سه ماهِ گذشته‌ات در پیامک‌های بانکی است',
          'Your last three months are in your bank SMS',
          'أشهرك الثلاثة الماضية في رسائل البنك',
        ),
        body: t(
          'تراکنش‌های ثبت‌نشده‌ی این سه ماه را پیدا می‌کنیم و تو مرور و تأیید می‌کنی؛ تکراری‌ها خودکار کنار می‌روند.',
          'We find the unrecorded transactions of these three months and you review and confirm them; duplicates are skipped automatically.',
          'نجد المعاملات غير المسجّلة لهذه الأشهر الثلاثة وأنت تراجعها وتؤكدها؛ تُستبعد المكررات تلقائياً.',
        ),
        action: { label: t('پیدا کن', 'Find them', 'ابحث عنها'), kind: '/app/sms-import' },
      },
    ];
  }),
};
