// Stands in the place of every report before the first transaction.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { openTransactionForm } from '#features/transactions/index.ts';

/**
 * Invites the person to record a first transaction where reports would otherwise stand, in the
 * wording of the story or of the plain reports. The two variants differ in title, message and
 * icon, while the action and the guide are the same for both.
 */
export function NoReports({ isStory = false }: { isStory?: boolean }) {
  const t = useTexts();
  // Read through the atom, so the action follows a change of permissions while this is on screen.
  const mayRecord = useAtomValue(permissionSetProvider).allows('transaction_create');
  const text = isStory
    ? {
        title: t('تومارت هنوز خالی است', 'Your scroll is still empty', 'حكايتك ما زالت فارغة'),
        message: t(
          'چند تراکنش ثبت کن تا داستانِ پولت را برایت بنویسم.',
          'Add a few transactions and I will write the story of your money.',
          'سجّل بعض المعاملات لأكتب لك حكاية مالك.',
        ),
      }
    : {
        title: t('هنوز گزارشی نیست', 'No reports yet', 'لا توجد تقارير بعد'),
        message: t(
          'وقتی چند تراکنش ثبت کنید، روند و تحلیلِ آن‌ها همین‌جا نمایش داده می‌شود.',
          'Once you record a few transactions, their trends and analytics will appear here.',
          'بمجرد تسجيل بعض المعاملات، ستظهر اتجاهاتها وتحليلاتها هنا.',
        ),
      };
  // Without the permission to create a transaction no action handler is passed, so the form cannot
  // be opened from here. The guide stays within reach either way, as reading it needs no such
  // permission.
  return (
    <EmptyStateView
      {...text}
      actionLabel={t('ثبت اولین تراکنش', 'Add your first transaction', 'سجّل أول معاملة')}
      guideLabel={t(...words.howItWorks)}
      icon={isStory ? 'auto_stories' : 'bar_chart'}
      onAction={mayRecord ? () => void openTransactionForm() : undefined}
      onGuide={() => void pushRoute('/app/guide/reports')}
    />
  );
}
