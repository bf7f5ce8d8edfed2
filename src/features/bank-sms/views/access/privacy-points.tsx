// What the app promises about messages, in three lines.
import { useTexts } from '#core/state/language.ts';
import { ToneNoteRow } from '#core/ui/cards/accent-surfaces.tsx';

/**
 * The three lines are fixed promises and are not derived from any setting. Whoever changes which
 * messages are read or where they go has to revise these texts by hand.
 */
export function PrivacyPoints() {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-8">
      <ToneNoteRow
        icon="phonelink_lock"
        text={t('از گوشی‌ات بیرون نمی‌رود', 'It never leaves your phone', 'لا تغادر هاتفك')}
      />
      <ToneNoteRow icon="account_balance" text={t('فقط پیامکِ بانک‌ها', 'Bank messages only', 'رسائل البنوك فقط')} />
      <ToneNoteRow icon="toggle_off" text={t('هر وقت خواستی، خاموش', 'Turn it off anytime', 'أطفئها متى شئت')} />
    </div>
  );
}
