// Whether the support team keeps up, and whether people bring others along.
import { useTexts } from '#core/state/language.ts';
import { reportOf } from '../../store/reports.ts';
import type { SectionProps } from '../analytics-screen.tsx';
import { Block } from '../block.tsx';
import { ReferralReport } from './referral.tsx';
import { SupportReport } from './support.tsx';

/**
 * Each kind of report is asked for by its own reportOf call with the same period, so both blocks
 * move together when the period changes. The child of a Block is a function, not ready markup: a
 * report component is drawn only with the value Block hands to it, and so needs no case of its own
 * for a report that has not come yet.
 */
export function ServiceSection({ period }: SectionProps) {
  const t = useTexts();
  return (
    <>
      <Block
        detail={t(
          'چه آمد، چقدر سریع جواب گرفت، و جواب‌گرفته راضی بود؟',
          'What came in, how fast it was answered, and whether the answer satisfied',
          'ما الذي ورد، وكم كان الرد سريعًا، وهل رضي صاحبه',
        )}
        report={reportOf('support', period)}
        title={t('پشتیبانی', 'Support', 'الدعم')}
      >
        {(support) => <SupportReport support={support} />}
      </Block>
      <Block
        detail={t(
          'محصول خودش کاربر می‌آورد، یا فقط با خرج؟',
          'Does the product bring users by itself, or only by spending?',
          'هل يجلب المنتج مستخدمين بنفسه أم بالإنفاق فقط؟',
        )}
        report={reportOf('referral', period)}
        title={t('دعوت از دوستان', 'Referrals', 'دعوة الأصدقاء')}
      >
        {(referral) => <ReferralReport referral={referral} />}
      </Block>
    </>
  );
}
