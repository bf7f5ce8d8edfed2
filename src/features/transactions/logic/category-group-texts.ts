// The words with which reports and stories tell into what the money of a month went.
import type { NatureBucket } from '#core/model/enums.ts';
import { formatNumber } from '#core/model/format.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';

export interface CategoryGroupTexts {
  readonly formatAmount: (rials: number) => string;
  readonly formatCount: (count: number) => string;
  readonly icon: string;
  readonly labels: Readonly<Record<NatureBucket, string>>;
  /** Puts the parts into one sentence. */
  readonly sentence: (parts: string) => string;
}

/**
 * @param formatAmount the money writer's `ofRials`
 * @param time of which the money is told: "this month"
 */
export function categoryGroupTexts(
  language: AppLanguage,
  formatAmount: CategoryGroupTexts['formatAmount'],
  time = textsIn[language]('این ماه', 'this month', 'هذا الشهر'),
): CategoryGroupTexts {
  const t = textsIn[language];
  return {
    formatAmount,
    formatCount: (count) => formatNumber(count, { language }),
    icon: '🧭',
    labels: {
      consumption: t('خرج زندگی', 'Daily life', 'مصاريف الحياة'),
      assetMove: t('تبدیل به دارایی', 'Moved to assets', 'تحويل إلى أصول'),
      debtStream: t('اجاره، قسط و بدهی', 'Rent, installments & debt', 'إيجار وأقساط ودين'),
      passThrough: t('جابه‌جایی', 'Pass-through', 'تحويل عابر'),
    },
    sentence: (parts) =>
      t(
        `از هر ۱۰ تومن که ${time} از حسابت رفت: ${parts}.`,
        `Out of every 10 toman that left your account ${time}: ${parts}.`,
        `من كل 10 تومان خرجت من حسابك ${time}: ${parts}.`,
      ),
  };
}
