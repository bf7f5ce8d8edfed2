// The transactions of the last days that lie in no telling category.
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { HeroIconBadge } from '#core/ui/cards/hero-icon-badge.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { darkColors } from '#core/ui/theme/palette.ts';
import { CheckinPage, NextButton, type StepProps } from './checkin-page.tsx';
import { tidyUpText } from './texts.ts';

/**
 * Nothing is sorted on this page itself. It tells how much is left, sends the user to the route
 * that came with the checkin, and passes on to the next step.
 */
export function TidyStep({ checkin, onNext }: StepProps) {
  const { uncategorized, misc, route } = checkin.tidy;
  const t = useTexts();
  // Treats the two groups as separate and adds them up: 3 uncategorised and 2 miscellaneous read
  // as "5 transactions need a category", with a chip of 3 and a chip of 2 below.
  const count = uncategorized + misc;
  // Decides the body, footer, hero and headline together, so a tidy week offers just the way on,
  // without a button that would lead to an empty task.
  const isTidy = count === 0;
  // The tidy button calls onNext only after the promise of pushRoute has resolved, so the step
  // does not move on if that promise fails; Skip calls it at once. A group of 0 gets no chip, and
  // since the chips are drawn only when the sum is not 0, the row holds at least one.
  return (
    <CheckinPage
      body={
        isTidy
          ? t('تراکنش بی‌دسته‌ای نمونده.', 'No uncategorised transactions left.', 'لا توجد معاملات بلا فئة.')
          : t(
              'دسته‌بندی درست یعنی عددهای دقیق‌تر در برنامه و هدف‌ها.',
              'Right categories mean more accurate plans and goals.',
              'التصنيف الصحيح يعني خططًا أدق.',
            )
      }
      checkin={checkin}
      footer={
        isTidy ? (
          <NextButton onPress={onNext} />
        ) : (
          <ButtonPair
            first={
              <AppButton
                fullWidth
                icon="cleaning_services"
                id="checkin.tidy"
                label={tidyUpText(t)}
                onPress={() => void pushRoute(route).then(onNext)}
              />
            }
            second={<AppButton fullWidth label={t('رد شو', 'Skip', 'تخطَّ')} onPress={onNext} variant="ghost" />}
          />
        )
      }
      hero={
        isTidy ? (
          <HeroIconBadge color={darkColors.success} icon="check_circle" />
        ) : (
          <HeroIconBadge icon="cleaning_services" />
        )
      }
      title={t('مرتب‌سازی دو دقیقه‌ای', 'Two-minute tidy', 'ترتيب في دقيقتين')}
    >
      <p className="text-title font-black">
        {isTidy
          ? t('همه‌چیز مرتبه', 'All tidy', 'كل شيء مرتب')
          : t(
              `${count} تراکنش منتظر دسته‌ست`,
              count === 1 ? '1 transaction needs a category' : `${count} transactions need a category`,
              `${count} معاملات بلا فئة`,
            )}
      </p>
      {!isTidy && (
        <p className="flex flex-wrap justify-center gap-8">
          {uncategorized > 0 && (
            <StatusChip
              icon="category"
              label={t(`${uncategorized} بی‌دسته`, `${uncategorized} uncategorised`, `${uncategorized} بلا فئة`)}
            />
          )}
          {misc > 0 && (
            <StatusChip icon="help_outline" label={t(`${misc} متفرقه`, `${misc} miscellaneous`, `${misc} متفرقة`)} />
          )}
        </p>
      )}
    </CheckinPage>
  );
}
