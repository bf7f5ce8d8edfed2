// The button that places the widget that is shown.
import { pushRoute } from '#core/navigation/index.ts';
import { haptic } from '#core/platform/phone.ts';
import { type PhoneWidget, pinWidget } from '#core/platform/widgets.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showFailureToast, showToast } from '#core/ui/messages/toast.tsx';
import { PageFooter } from '#core/ui/pages/page-footer.tsx';
import { kindLooks } from '../texts.ts';

/**
 * Asks the phone to place the shown widget and tells how that ended. The footer's button starts it
 * with the widget as it stands at that moment; the question names its kind in the current
 * language. After a success the toast offers the way to the widget page, and after a failure there
 * is only the failure toast.
 */
async function place(widget: PhoneWidget) {
  haptic('medium');
  const { label } = kindLooks(tr)[widget.kind];
  const question = tr(
    `«${label}» به صفحه‌ی ویجت‌ها اضافه شود؟`,
    `Add “${label}” to the widget page?`,
    `هل تُضاف «${label}» إلى صفحة الأدوات؟`,
  );
  // The answer has three outcomes, so the next two checks differ. An exact false is a failure and
  // is told; another empty answer ends here in silence; only a true one goes on to the success
  // toast.
  const isPlaced = await pinWidget(widget, question);
  if (isPlaced === false) showFailureToast();
  if (!isPlaced) return;
  showToast({
    kind: 'success',
    icon: 'widgets',
    title: tr('ویجت به صفحه‌ی ویجت‌ها اضافه شد', 'Widget added to the widget page', 'أُضيفت الأداة إلى صفحة الأدوات'),
    actionLabel: tr('دیدن', 'See it', 'عرض'),
    onPress: () => void pushRoute('/widgets'),
  });
}

interface PlacingFooterProps {
  widget: PhoneWidget;
  /** False while there is nothing that it could show. */
  isReady: boolean;
}

/**
 * Holds no state: the parent decides what would be placed and whether it may be, and the button is
 * disabled until then.
 */
export function PlacingFooter({ widget, isReady }: PlacingFooterProps) {
  const t = useTexts();
  return (
    <PageFooter>
      <AppButton
        disabled={!isReady}
        fullWidth
        icon="widgets"
        label={t('افزودن به صفحه‌ی ویجت‌ها', 'Add to the widget page', 'إضافة إلى صفحة الأدوات')}
        onPress={() => void place(widget)}
      />
    </PageFooter>
  );
}
