// For owners of an account whose bank sends nothing but one-time passwords until one asks it for more.
import { Button } from 'react-aria-components/Button';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';

/** They name what stands in the bank's own app, which speaks Persian. */
const steps: readonly TextTriple[] = [
  ['اپِ «بلو» را باز کنید', 'Open the Blu app', 'افتح تطبيق «بلو»'],
  ['وارد بخشِ «تنظیمات» شوید', 'Go to settings («تنظیمات»)', 'ادخل إلى الإعدادات («تنظیمات»)'],
  [
    'گزینه‌ی «اعلان‌ها» / «پیامکِ تراکنش» را انتخاب کنید',
    'Choose notifications («اعلان‌ها») or transaction SMS («پیامکِ تراکنش»)',
    'اختر الإشعارات («اعلان‌ها») أو رسائل المعاملات («پیامکِ تراکنش»)',
  ],
  [
    'ارسالِ پیامکِ واریز و برداشت را روشن کنید',
    'Turn on messages for deposits and withdrawals',
    'فعّل رسائل الإيداع والسحب',
  ],
];

/** Without `onClose` it stays. */
export function BluNote({ onClose }: { onClose?: () => void }) {
  // Each step is a triple in the order Persian, English, Arabic, the order in which `t` takes its
  // arguments, so it can be spread into the call, as can `words.close`. The English text of a step
  // is also its key in the list, so no two steps may share it.
  const t = useTexts();
  // The note keeps no state of its own: pressing the close button only calls `onClose`, and
  // whoever shows the note has to stop rendering it. That button holds nothing but an icon, so its
  // label is what a screen reader reads. The items of the list are laid out with flex, which takes
  // away the browser's own numbering; the number is therefore written out as `index + 1`, from 1
  // to 4. The card is given an empty padding, as the heading row and the text below it each bring
  // their own.
  return (
    <AppCard padding="" raised={false} variant="warning">
      <div className="flex min-h-44 items-center gap-8 ps-14 pe-4 pt-4">
        <Icon className="text-warning" name="sms_failed" size={20} />
        <h3 className="whole-words text-body font-bold">
          {t('حسابِ «بلو» دارید؟', 'Do you have a Blu account?', 'هل لديك حساب «بلو»؟')}
        </h3>
        {onClose && (
          <Button
            aria-label={t(...words.close)}
            className="grid size-40 shrink-0 place-items-center rounded-full text-icon-muted"
            onPress={onClose}
          >
            <Icon name="close" size={18} />
          </Button>
        )}
      </div>
      <div className="px-14 pb-14 text-caption leading-relaxed">
        <p>
          {t(
            'در بلو، پیامکِ واریز و برداشت به‌صورتِ پیش‌فرض خاموش است و فقط پیامکِ «رمزِ دوم» فرستاده می‌شود. وارنو مبلغ را از همین پیامکِ رمزِ دوم هم می‌خوانَد، اما برای ثبتِ کاملِ همه‌ی تراکنش‌ها بهتر است پیامکِ تراکنش را در اپِ بلو روشن کنید:',
            'Blu sends no messages for deposits and withdrawals at first, only the one-time password. Varnu reads the amount from that message too, but to record every transaction it is better to turn on transaction messages in the Blu app:',
            'لا يرسل بلو رسائل الإيداع والسحب افتراضيًا، بل رسالة كلمة المرور المؤقتة فقط. يقرأ وارنو المبلغ منها أيضًا، لكن لتسجيل كل المعاملات يُستحسن تفعيل رسائل المعاملات في تطبيق بلو:',
          )}
        </p>
        <ol className="flex flex-col gap-4 pt-8">
          {steps.map((step, index) => (
            <li className="flex gap-6" key={step[1]}>
              <b>{t(`${index + 1}.`, `${index + 1}.`, `${index + 1}.`)}</b>
              {t(...step)}
            </li>
          ))}
        </ol>
      </div>
    </AppCard>
  );
}
