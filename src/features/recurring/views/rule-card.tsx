// One recurring payment of the list: what it is, when it is due next, and what can be done about it.

import { useAtomValue } from 'jotai';
import { useRecordSyncState } from '#core/live/sync-marks.tsx';
import { daysLeftText } from '#core/model/due.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { words } from '#core/model/words.ts';
import { RecordRow } from '#core/money/index.ts';
import { hiddenQuestionsProvider, overdueKey } from '#core/state/hidden-questions.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppSwitch } from '#core/ui/fields/switch-row.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { daysUntilDue, periodUnitLabel } from '../logic/schedule.ts';
import { setRuleActive } from '../store/changes.ts';
import { recordRecurringPayment } from './open-record-payment.tsx';
import { askLater } from './rule-actions.ts';
import { RuleAmount } from './rule-amount.tsx';
import { showRuleDetailSheet } from './rule-detail-sheet.tsx';
import { RuleQuestion } from './rule-question.tsx';
import { nextRunText, paidText } from './texts.ts';

/**
 * Draws one rule as a row whose press opens its details and whose switch pauses or resumes it at
 * once, with a toast if the save fails. Rules that need a person's confirmation and have not ended
 * also get DueActions and RuleQuestion; the test for both is made once, in isWaiting. DueActions
 * counts the days up to the next payment and lets that number decide which chip and buttons
 * appear. Recording and postponing go through the same functions that linked answers use.
 */
export function RuleCard({ rule }: { rule: RecurringTransaction }) {
  const { id, title, transactionType, active, confirmMode } = rule;
  const t = useTexts();
  const language = useLanguage();
  const isSpent = transactionType === 'hazine';
  const isEnded = isRuleEnded(rule);
  const isWaiting = confirmMode === 'manual' && !isEnded;
  // Serves as the key of the question, so a new day remounts it and drops the state it held the
  // day before.
  const today = useAtomValue(todayProvider);
  // A rule without a title shows its amount as the name, and the amount slot then stays empty so
  // that the figure does not stand there twice.
  return (
    <RecordRow
      action={isWaiting && <DueActions rule={rule} />}
      amount={title && <RuleAmount className="self-start text-body" rule={rule} />}
      chip={<StatusChip label={periodUnitLabel(t, rule)} />}
      control={
        <AppSwitch
          label={t('فعال', 'Active', 'نشط')}
          onChanged={(next) => void setRuleActive(rule, next).catch(showSaveFailure)}
          value={active}
        />
      }
      date={nextRunText(t, language, rule)}
      dateIcon="event_repeat"
      deletedMessage={t('تراکنشِ تکرارشونده حذف شد', 'Recurring transaction deleted', 'حُذفت المعاملة المتكررة')}
      icon={<IconTile icon={isSpent ? 'south_west' : 'north_east'} tone={isSpent ? 'danger' : 'success'} />}
      id={id}
      name={title || <RuleAmount rule={rule} />}
      onDelete={laterDeletion(['remove', 'recurring-transaction', [id]])}
      syncState={useRecordSyncState('recurring-transaction', id)}
      onPress={() => showRuleDetailSheet(id)}
      standing={isEnded ? 'over' : 'open'}
    >
      {/* Asked anew each day. */}
      {isWaiting && <RuleQuestion key={today} rule={rule} />}
    </RecordRow>
  );
}

function DueActions({ rule }: { rule: RecurringTransaction }) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  // This is a function, asked with a key that includes the next due date. Hiding the question
  // therefore covers one occurrence; once the rule moves to its next date, the key is a new one.
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  // Negative is overdue, 0 is due today and positive lies ahead. At -2 the row shows the chip,
  // "not yet" unless hidden, and a primary paid button; at 0 the chip and the primary button; at 3
  // only a light button, so a payment can also be recorded early.
  const days = daysUntilDue(rule, today);
  const isOverdue = days < 0;
  return (
    <>
      {days <= 0 && <StatusChip icon="schedule" label={daysLeftText(t, days)} variant="danger" />}
      <span className="flex flex-wrap items-center justify-end gap-8">
        {isOverdue && !isHidden(overdueKey('recurring', rule.id, rule.nextRunAt)) && (
          <AppButton
            id={`recurring-not-yet-${rule.id}`}
            label={t(...words.notYet)}
            onPress={() => void askLater(rule)}
            size="sm"
            variant="ghost"
          />
        )}
        <AppButton
          icon="check_circle_outline"
          label={paidText(t, rule)}
          onPress={() => void recordRecurringPayment(rule)}
          size="sm"
          variant={days <= 0 ? 'primary' : 'light'}
        />
      </span>
    </>
  );
}
