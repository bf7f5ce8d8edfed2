// Which intents answer a form when it was typed in words of its own: then these are understood, with all that they say.
const table = `
  spent.       | spent spent_on paid_to similar trend largest find latest unusual thing commitments saved most_used_account best_asset
  spent.rate   | spent spent_on paid_to similar trend commitments
  spent.why    | spent similar trend
  spent.find   | spent paid_to find earned thing ledger
  spent.share  | spent paid_to earned dues_share
  thing.       | spent spent_on paid_to latest find trend thing compare ledger
  thing.when   | spent_on paid_to latest find thing ledger
  thing.paid   | spent spent_on paid_to latest find thing ledger goals record_expense
  thing.next   | thing dues next_installment
  earned.      | earned wages money_in next_income thing latest
  balance.     | balances most_used_account
  owed.        | ledger thing with_person who_owes settled
  owed.back    | ledger
  owing.       | ledger thing with_person who_owes debts debt_order settled late
  person.      | ledger with_person debts_weighed
  loan         | debt_order ledger thing debt_free next_installment installments_of_month debts cheques
  loan.left_c  | ledger thing next_installment
  cheque       | cheques thing ledger cheques_covered dues_covered late
  due.         | debt_order dues late ledger installments_of_month next_installment dues_covered cheques_covered cheques debts thing
  which.       | thing ledger cheques late spent balances goals budgets
  reminders.   | reminders
  goal         | thing goals shared_goals capacity installments_of_month
  budget       | budgets thing budget_runs_out budget_ideas
  plan.health  | health saved capacity
  plan.        | afford capacity a_day runs_short reserve health cut_down what_now extra_money thing goals
  plan.less    | cut_down spent
  plan.after   | afford capacity extra_money thing
  saved.       | saved thing balances
  month.       | saved review
  asset.count  | holding belonging_worth
  asset.       | holding thing best_asset belonging_worth
  assets.      | everything assets net_worth thing
  price.       | price_of prices thing holding
  t.expense    | record_expense record_income settled lend
  t.income     | record_income
  t.transfer   | transfer
  t.lent       | settled lend transfer
  t.borrowed   | settled lend
  t.paid_back  | settled lend
  t.got_back   | settled lend transfer
  t.cheque     | create_cheque clear_cheque settled edit_record deed
  t.instalment | settled pay_installment
  t.bought     | buy_asset
  t.sold       | sell_asset
  t.put_aside  | goal_deposit
  d.remind     | reminder
  d.           | deed budget create_goal edit_goal edit_record alert reminder remember delete delete_record goal_deposit
`;

/**
 * Each line is cut at its bar into a prefix of forms and a set of intents. Longer prefixes come
 * first because the lookup stops at the first that fits: "spent.rate" (10 characters) has to stand
 * before "spent." (6), or it would never be reached. So the order of lines in the table does not
 * matter. A closing dot is part of the prefix: "asset." takes "asset.count" but not "assets.",
 * while "loan" without one takes "loan" itself and whatever begins with it.
 */
const rows = table
  .trim()
  .split('\n')
  .map((line) => line.split('|').map((part) => part.trim()))
  .map(([form = '', intents = '']) => ({ form, intents: new Set(intents.split(' ')) }))
  .toSorted((a, b) => b.form.length - a.form.length);

/**
 * One row decides, and a longer row replaces the shorter one instead of adding to it. For
 * "spent.why" the intent "spent_on" gives false, though the row "spent." lists it; whatever a
 * narrow row should still admit has to be repeated there. A null intent is false, and so is a form
 * that no row fits, since the missing row gives undefined and that is compared with true.
 */
export const isUsualFor = (form: string, intent: string | null): boolean =>
  intent !== null && rows.find((row) => form.startsWith(row.form))?.intents.has(intent) === true;
