// Whoever tells a new rent is asked whether the payment of every month follows it: dues and plans go by that one.
import { permissionSetProvider } from '#core/auth/index.ts';
import { rentCategories } from '#core/model/advice/meaning.ts';
import { amountText, amountWithoutRates, readAmount, tomanCurrencyId } from '#core/model/money.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { plainMoneyProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';

/**
 * Offers to bring the recurring rent payment in line with a rent that was just told. It ends
 * silently unless the person may update recurring transactions and exactly one running expense
 * rule in a rent category has a different amount. The figure in tomans is converted to the
 * currency of that rule, both amounts are shown, and only a yes saves the rule, with its other
 * fields kept.
 */
const rules = collections['recurring-transaction'];

export async function offerNewRent(tomans: number) {
  const { get } = appStore();
  if (!get(permissionSetProvider).allows('recurring_transaction_update')) return;
  const rents = rentCategories(get(categoriesByIdProvider));
  const paid = get(rules.listProvider)?.filter(
    (rule) => rule.transactionType === 'hazine' && rents.has(rule.categoryId ?? '') && !isRuleEnded(rule),
  );
  // A list that is not there yet counts like one without a match, so nothing is offered.
  const [rule] = paid ?? [];
  // Converted before the comparison, because the rule holds its amount in its own currency.
  // Without a rule, or when no amount comes out, the check below ends the offer.
  const amount = rule && amountWithoutRates(String(tomans), tomanCurrencyId, rule.currencyId);
  // Of several nobody knows which one is meant.
  if (!amount || paid!.length > 1 || amount === readAmount(rule.mablagh)) return;
  const money = get(plainMoneyProvider);
  const [before, now] = [money.own(rule.mablagh, rule.currencyId), money.own(amount, rule.currencyId)];
  const confirmed = await showConfirmSheet({
    title: tr('پرداخت هر ماه هم عوض شود؟', 'Change the monthly payment, too?', 'هل تغيّر الدفعة الشهرية أيضًا؟'),
    message: tr(
      `اجاره در سررسیدها و برنامه هنوز ${before} است.`,
      `In your payments due and your plan, the rent is still ${before}.`,
      `الإيجار في الاستحقاقات والخطة ما زال ${before}.`,
    ),
    confirmLabel: tr(`${now} شود`, `Make it ${now}`, `اجعلها ${now}`),
    icon: 'event_repeat',
  });
  if (confirmed) await rules.save({ ...rule, mablagh: amountText(amount) });
}
