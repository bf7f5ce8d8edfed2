// What the evaluation said of a word before it was learnt.
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import type { Approval } from '../../store/learning.ts';

/**
 * Shows a finished verdict and changes nothing: the approval comes in complete, and the only
 * action is to close.
 */
export function ApprovalSheet({ approval }: { approval: Approval }) {
  const t = useTexts();
  // Called without an argument, so that whoever opened the sheet gets no result from it.
  const close = useCloseSheet();
  // The counts tell how many questions went astray without and with the new word. They are only
  // shown here; the verdict comes from approved and is not worked out from them again.
  const { approved, misroutedBefore, misroutedAfter, confusionPairs } = approval;
  // Title, icon and colour all follow approved, so they can't contradict each other.
  const title = approved
    ? t('تأیید شد', 'Approved', 'تمت الموافقة')
    : t('رد شد؛ سؤال‌های دیگر را گمراه می‌کند', 'Refused: it leads other questions astray', 'رُفض؛ يضلّل أسئلة أخرى');
  // The confusion pairs explain a refusal and stay hidden after an approval, even if there are
  // some. Each reads from the wanted intent to the other one with its count, such as "a → b (2)",
  // and is laid out left to right in every language so the arrow keeps its sense. Both names make
  // up the key, so a pair may occur only once.
  return (
    <AppSheetFrame title={title}>
      <div className="flex flex-col items-start gap-14 pb-16 *:max-w-full">
        <StatusChip
          icon={approved ? 'check_circle' : 'block'}
          label={t(
            `مسیر غلط: پیش ${misroutedBefore}، پس ${misroutedAfter}`,
            `Misrouted: ${misroutedBefore} before, ${misroutedAfter} after`,
            `توجيه خاطئ: ${misroutedBefore} قبل، ${misroutedAfter} بعد`,
          )}
          variant={approved ? 'success' : 'danger'}
        />
        {!approved && confusionPairs.length > 0 && (
          <section className="flex flex-col gap-4">
            <PartHeading>{t('جفت‌های اشتباه مسیریابی', 'Routing confusion pairs', 'أزواج التباس التوجيه')}</PartHeading>
            {confusionPairs.map(({ want, other, count }) => (
              <p className="text-body" dir="ltr" key={`${want} ${other}`}>
                {want} → {other} ({t(`${count}`, `${count}`, `${count}`)})
              </p>
            ))}
          </section>
        )}
        <AppButton fullWidth label={t(...words.close)} onPress={() => close()} />
      </div>
    </AppSheetFrame>
  );
}
