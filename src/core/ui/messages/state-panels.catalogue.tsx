/*
 * Samples of the panels that stand in for missing content, from a full empty state to a bare
 * notice and the failures. They differ in which optional props they leave out, since that decides
 * which texts and buttons a panel draws.
 */
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { type AppErrorType, EmptyNotice, EmptyStateView, ErrorStateView, OfflineDataNotice } from './state-panels.tsx';

/**
 * The compiler accepts a shorter list here, so a new error type must be added by hand to be seen
 * among the failures.
 */
const kinds: readonly AppErrorType[] = ['network', 'server', 'notFound', 'forbidden', 'empty', 'generic'];
/**
 * Does nothing, yet has to be passed: the panels leave out a button that has no handler.
 */
const press = () => {};

export const Empty = () => {
  const t = useTexts();
  return (
    <EmptyStateView
      actionLabel={t('تراکنش جدید', 'New transaction', 'معاملة جديدة')}
      guideLabel={t('چطور کار می‌کند؟', 'How does it work?', 'كيف يعمل؟')}
      icon="receipt_long"
      message={t('اولین هزینه را ثبت کنید.', 'Record your first expense.', 'سجّل أول مصروف.')}
      onAction={press}
      onGuide={press}
      title={t('هنوز تراکنشی نیست', 'No transactions yet', 'لا معاملات بعد')}
    />
  );
};

/** Without an action, or with nothing but its title. */
export const QuietEmpty = () => {
  const t = useTexts();
  const title = t('نتیجه‌ای نیست', 'No results', 'لا نتائج');
  // The search_off icon makes the first panel also say its title when it mounts; the notice below
  // stays silent.
  return (
    <>
      <EmptyStateView
        guideLabel={t('چطور کار می‌کند؟', 'How does it work?', 'كيف يعمل؟')}
        icon="search_off"
        onGuide={press}
        title={title}
      />
      <EmptyNotice title={title} />
    </>
  );
};

/** A failure that explains itself in its own words. */
export const OwnWords = () => {
  const t = useTexts();
  // Title, message and button label replace the usual ones; only the icon still comes from the
  // kind.
  return (
    <ErrorStateView
      actionLabel={t('بارگیری دوباره', 'Load again', 'إعادة التحميل')}
      kind="server"
      message={t('قیمت‌ها نرسیدند.', 'The prices did not arrive.', 'لم تصل الأسعار.')}
      onRetry={press}
      title={t('بازار در دسترس نیست', 'Market unavailable', 'السوق غير متاح')}
    />
  );
};

export const Notice = () => {
  const t = useTexts();
  return (
    <EmptyNotice
      action={<AppButton label={t('افزودن', 'Add', 'إضافة')} onPress={press} size="sm" variant="outline" />}
      message={t('هزینه‌های این ماه اینجا می‌آیند.', 'This month’s expenses appear here.', 'تظهر هنا مصاريف هذا الشهر.')}
      title={t('چیزی نیست', 'Nothing here', 'لا شيء')}
    />
  );
};

export const Offline = () => <OfflineDataNotice />;

/**
 * All kinds get the handler, but 'empty' and 'forbidden' still show no retry button.
 */
export const Failures = () => kinds.map((kind) => <ErrorStateView key={kind} kind={kind} onRetry={press} />);
