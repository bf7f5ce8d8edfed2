// One recurring payment of the list: what it is, when it is due next, and what can be done about it.

import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { daysLeftText } from '#core/model/due.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { hiddenQuestionsProvider, overdueKey } from '#core/state/hidden-questions.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppSwitch } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { daysUntilDue, periodUnitLabel } from '../logic/schedule.ts';
import { setRuleActive } from '../store/changes.ts';
import { recordRecurringPayment } from './open-record-payment.tsx';
import { askLater } from './rule-actions.ts';
import { RuleAmount } from './rule-amount.tsx';
import { showRuleDetailSheet } from './rule-detail-sheet.tsx';
import { RuleQuestion } from './rule-question.tsx';
import { nextRunText, paidText } from './texts.ts';

export function RuleCard({ rule }: { rule: RecurringTransaction }) {
  const { id, title, transactionType, active, confirmMode } = rule;
  const t = useTexts();
  const language = useLanguage();
  const nameId = useId();
  const isEnded = isRuleEnded(rule);
  const isWaiting = confirmMode === 'manual' && !isEnded;
  const today = useAtomValue(todayProvider);
  return (
    <SwipeToDelete
      bottomGap={10}
      deletedMessage={t('تراکنشِ تکرارشونده حذف شد', 'Recurring transaction deleted', 'حُذفت المعاملة المتكررة')}
      itemId={id}
      labelledBy={nameId}
      onDelete={laterDeletion(['remove', 'recurring-transaction', [id]])}
      onPress={() => showRuleDetailSheet(id)}
    >
      <div className={`flex flex-col gap-10 rounded-16 border border-border p-14 ${isEnded ? 'opacity-60' : ''}`}>
        <div className="capped-growth flex items-center gap-12">
          <span
            className={`grid size-42 shrink-0 place-items-center rounded-12 bg-current/12 ${transactionType === 'hazine' ? 'text-danger' : 'text-success'}`}
          >
            <Icon name={transactionType === 'hazine' ? 'south_west' : 'north_east'} size={20} />
          </span>
          <div className="flex min-w-0 grow flex-col gap-2">
            <p className="flex flex-wrap items-center gap-x-8 gap-y-2">
              <span className="line-clamp-2 text-body font-bold" id={nameId}>
                {title || <RuleAmount rule={rule} />}
              </span>
              <StatusChip label={periodUnitLabel(t, rule)} />
            </p>
            {title && <RuleAmount className="self-start text-body" rule={rule} />}
          </div>
          <AppSwitch
            label={title || undefined}
            onChanged={(next) => void setRuleActive(rule, next).catch(showSaveFailure)}
            value={active}
          />
        </div>
        <div className="flex flex-wrap items-center justify-end gap-8">
          <p className="flex grow items-center gap-6 text-caption text-text-secondary">
            <Icon className="text-icon-muted" name="event_repeat" size={15} />
            {nextRunText(t, language, rule)}
          </p>
          {isWaiting && <DueActions rule={rule} />}
        </div>
        {/* Asked anew each day. */}
        {isWaiting && <RuleQuestion key={today} rule={rule} />}
      </div>
    </SwipeToDelete>
  );
}

function DueActions({ rule }: { rule: RecurringTransaction }) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  const days = daysUntilDue(rule, today);
  const isOverdue = days < 0;
  return (
    <>
      {days <= 0 && <StatusChip icon="schedule" label={daysLeftText(t, days)} variant="danger" />}
      <span className="flex flex-wrap items-center justify-end gap-8">
        {isOverdue && !isHidden(overdueKey('recurring', rule.id, rule.nextRunAt)) && (
          <AppButton
            id={`recurring-not-yet-${rule.id}`}
            label={t('هنوز نه', 'Not yet', 'ليس بعد')}
            onPress={() => void askLater(rule)}
            size="sm"
            variant="ghost"
          />
        )}
        <AppButton
          icon="check_circle_outline"
          label={paidText(t)}
          onPress={() => void recordRecurringPayment(rule)}
          size="sm"
          variant={days <= 0 ? 'primary' : 'light'}
        />
      </span>
    </>
  );
}
