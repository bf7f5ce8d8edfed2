// Money that others pay back in parts.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatPercent } from '#core/model/format.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { isSettled, planRemaining } from '#core/model/installments/plan.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import { planProgressPercent } from '#core/model/installments/report.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { Amount, inRialsProvider, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { contactName, contactsByIdProvider } from '#features/contacts/index.ts';
import { planPath } from '../../logic/dues.ts';
import { sortInstallments } from '../../logic/plan-list.ts';
import { currencyOf, paymentsStayText, untitledText } from '../../logic/texts.ts';
import { receivablePlansProvider } from '../../store/plans.ts';

/**
 * Lists the plans in which others pay the user back, open ones first and settled ones below, under
 * one sum of what is still to come. ReceivablesCard splits the plans with isSettled; the sum and
 * the urgency order use the open part alone. Each plan then goes to a ReceivableRow, which works
 * out its own contact, next date and progress and offers deletion to whoever is permitted. The sum
 * is brought to rials so that plans in different currencies can be added, while a row shows its
 * amount in the currency of its plan.
 */
export function ReceivablesCard() {
  const t = useTexts();
  const money = useMoney();
  const plans = useAtomValue(receivablePlansProvider);
  const inRials = useAtomValue(inRialsProvider);
  const today = useAtomValue(todayProvider);
  // Settled plans are left out before summing and sorting; when none is open, the card has no
  // subtitle but still lists the settled rows.
  const open = plans.filter((plan) => !isSettled(plan));
  const total = money.ofRials(remainingSummaryOf(open, inRials).totalRemaining);
  // The settled plans follow the sorted ones in the order the provider gives them. A plan is in
  // exactly one of the two parts, so plan.id stays unique as the key.
  return (
    <TitledCard
      icon="north_east"
      subtitle={
        open.length > 0
          ? t(`هنوز ${total} باید به تو برگردد`, `${total} still to come back to you`, `لا يزال ${total} مستحقًا لك`)
          : undefined
      }
      title={t('طلب‌هایت از دیگران', 'Money others owe you', 'ما يدين به الآخرون لك')}
    >
      <div className="divide-y divide-border">
        {[...sortInstallments(open, 'urgency', inRials, today), ...plans.filter(isSettled)].map((plan) => (
          <ReceivableRow key={plan.id} plan={plan} />
        ))}
      </div>
    </TitledCard>
  );
}

/**
 * One plan as a pressable row that can be swiped away. It asks isSettled once and lets the answer
 * pick the icon, the colours and the second line together, so these cannot disagree.
 */
function ReceivableRow({ plan }: { plan: Aghsat }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const person = useAtomValue(contactsByIdProvider).get(plan.contractId ?? '');
  const titleId = useId();
  const mayDelete = useAtomValue(permissionSetProvider).allows('aghsat_delete');
  const isOver = isSettled(plan);
  const due = nextDueDate(plan);
  // A plan without a next due date passes its empty value through, and the line below then leaves
  // the reminder out.
  const date = due && formatJalaliDateLong(due, language);
  // Missing parts are dropped before joining, so no bullet stands alone: a settled plan without a
  // known contact reads just "Settled".
  const details = [
    person && contactName(person),
    isOver
      ? t('تسویه شد', 'Settled', 'سُدِّد')
      : date && t(`یادآور بعدی ${date}`, `Next reminder ${date}`, `التذكير القادم ${date}`),
  ].filter(Boolean);
  // The generated titleId links the swipe wrapper to the title inside it, so both places must use
  // the same id. The remaining amount is held at zero or above: a plan with 50 too much paid in
  // would show 0, not -50.
  return (
    <SwipeToDelete
      bottomGap={0}
      canDelete={mayDelete}
      deletedMessage={t('طلب حذف شد', 'Receivable deleted', 'حُذف المستحق')}
      itemId={plan.id}
      labelledBy={titleId}
      confirmMessage={paymentsStayText(t, plan)}
      onDelete={laterDeletion(['remove', 'aghsat', [plan.id]])}
      onPress={() => void pushRoute(planPath(plan.id))}
      radius={0}
    >
      <div className={`flex items-center gap-x-12 py-12 ${isOver ? 'opacity-60' : ''}`}>
        <span
          className={`grid size-36 shrink-0 place-items-center rounded-full ${isOver ? 'bg-success-soft text-success' : 'bg-surface-muted text-icon-muted'}`}
        >
          <Icon name={isOver ? 'check' : 'person'} size={18} />
        </span>
        <span className="whole-words">
          <span className="line-clamp-2 text-body font-bold" id={titleId}>
            {plan.title || untitledText(t)}
          </span>
          <span className="line-clamp-2 text-caption text-text-secondary">{details.join(' • ')}</span>
        </span>
        <span className="text-end">
          <Amount
            className="text-body font-bold text-success"
            text={money.own(Math.max(planRemaining(plan), 0), currencyOf(plan))}
          />
          <span className="block text-caption text-text-secondary">
            {formatPercent(planProgressPercent(plan), language)}
          </span>
        </span>
      </div>
    </SwipeToDelete>
  );
}
