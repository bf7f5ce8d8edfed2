// One recurring payment of the list: what it is, when it is due next, and what can be done about it.
import { useAtomValue } from 'jotai';
import { useId, useState } from 'react';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { now } from '#core/platform/phone.ts';
import { hiddenQuestionsProvider, overdueKey } from '#core/state/hidden-questions.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { StatusChip } from '#core/ui/status-chip.tsx';
import { SwipeToDelete } from '#core/ui/swipe-to-delete.tsx';
import { AppSwitch } from '#core/ui/switch-row.tsx';
import { showSaveFailure } from '#core/ui/toast.tsx';
import { daysUntilDue, isRuleEnded, periodUnitLabel } from '../logic/schedule.ts';
import { setRuleActive } from '../store/changes.ts';
import { recordRecurringPayment } from './open-record-payment.tsx';
import { askLater } from './rule-actions.ts';
import { RuleAmount, ruleColor } from './rule-amount.tsx';
import { showRuleDetailSheet } from './rule-detail-sheet.tsx';
import { RuleQuestion } from './rule-question.tsx';
import { dueTodayText, nextRunText, overdueText, paidText } from './texts.ts';

const rules = collections['recurring-transaction'];

export function RuleCard({ rule }: { rule: RecurringTransaction }) {
  const { id, title, transactionType, active, confirmMode } = rule;
  const nameId = useId();
  const isEnded = isRuleEnded(rule);
  const isWaiting = confirmMode === 'manual' && !isEnded;
  return (
    <SwipeToDelete
      bottomGap={10}
      deletedMessage="تراکنشِ تکرارشونده حذف شد"
      itemId={id}
      kind="recurring-transaction"
      labelledBy={nameId}
      onDelete={() => rules.remove(id)}
      onPress={() => showRuleDetailSheet(id)}
    >
      <div className={`flex flex-col gap-10 rounded-16 border border-border p-14 ${isEnded ? 'opacity-60' : ''}`}>
        <div className="capped-growth flex items-center gap-12">
          <span className={`grid size-42 shrink-0 place-items-center rounded-12 bg-current/12 ${ruleColor(rule)}`}>
            <Icon name={transactionType === 'hazine' ? 'south_west' : 'north_east'} size={20} />
          </span>
          <div className="flex min-w-0 grow flex-col gap-2">
            <p className="flex flex-wrap items-center gap-x-8 gap-y-2">
              <span className="line-clamp-2 text-body font-bold" id={nameId}>
                {title || <RuleAmount rule={rule} />}
              </span>
              <StatusChip label={periodUnitLabel(rule)} />
            </p>
            {title && <RuleAmount className="self-start text-body font-semibold" rule={rule} />}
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
            {nextRunText(rule)}
          </p>
          {isWaiting && <DueActions rule={rule} />}
        </div>
        {isWaiting && <RuleQuestion rule={rule} />}
      </div>
    </SwipeToDelete>
  );
}

function DueActions({ rule }: { rule: RecurringTransaction }) {
  const t = useTexts();
  const [today] = useState(now);
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  const days = daysUntilDue(rule, today);
  const isOverdue = days < 0;
  return (
    <>
      {days <= 0 && (
        <StatusChip icon="schedule" label={isOverdue ? overdueText(t) : dueTodayText(t)} variant="danger" />
      )}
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
