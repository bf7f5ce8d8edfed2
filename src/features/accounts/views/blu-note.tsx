// For owners of an account whose bank sends nothing but one-time passwords until one asks it for more. Persian for
// everybody: the steps name what stands in the bank's own app.
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/app-card.tsx';
import { Icon } from '#core/ui/icon.tsx';

const steps = [
  'اپِ «بلو» را باز کنید',
  'وارد بخشِ «تنظیمات» شوید',
  'گزینه‌ی «اعلان‌ها» / «پیامکِ تراکنش» را انتخاب کنید',
  'ارسالِ پیامکِ واریز و برداشت را روشن کنید',
];

export function BluNote({ onClose }: { onClose: () => void }) {
  const t = useTexts();
  return (
    <AppCard padding="" raised={false} variant="warning">
      <div className="flex items-center gap-8 ps-14 pe-4 pt-4" dir="rtl">
        <Icon className="text-warning" name="sms_failed" size={20} />
        <h3 className="min-w-0 grow text-body font-bold">حسابِ «بلو» دارید؟</h3>
        <Button
          aria-label={t('بستن', 'Close', 'إغلاق')}
          className="grid size-40 shrink-0 place-items-center rounded-full text-icon-muted"
          onPress={onClose}
        >
          <Icon name="close" size={18} />
        </Button>
      </div>
      <div className="px-14 pb-14 text-caption leading-relaxed" dir="rtl" lang="fa">
        <p>
          در بلو، پیامکِ واریز و برداشت به‌صورتِ پیش‌فرض خاموش است و فقط پیامکِ «رمزِ دوم» فرستاده می‌شود. وارنو مبلغ را از
          همین پیامکِ رمزِ دوم هم می‌خوانَد، اما برای ثبتِ کاملِ همه‌ی تراکنش‌ها بهتر است پیامکِ تراکنش را در اپِ بلو روشن کنید:
        </p>
        <ol className="flex flex-col gap-4 pt-8">
          {steps.map((step, index) => (
            <li className="flex gap-6" key={step}>
              <b>{index + 1}.</b>
              {step}
            </li>
          ))}
        </ol>
      </div>
    </AppCard>
  );
}
