// What an answer is about, in the words of sentences.tsv.
import type { Answer } from '../tool.ts';

/**
 * Turns a table round: each row is a matter, a bar and its keys, and the map leads from key to
 * matter. A key standing in two rows would keep the later one.
 */
const listed = (table: string): ReadonlyMap<string, string> =>
  new Map(
    table
      .trim()
      .split('\n')
      .flatMap((line) => {
        const [matter = '', keys = ''] = line.split('|').map((part) => part.trim());
        // A row with nothing after its bar would file its matter under '', the key looked up below
        // when there is no intent or no source.
        return keys.split(/\s+/).map((key) => [key, matter] as const);
      }),
  );

/**
 * A matter with a plus enters or changes something; one without is only read. matterTold relies on
 * that sign.
 */
const ofIntents = listed(`
  spent    | spent similar paid_to spent_on trend largest unfiled find latest compare review unusual
  earned   | earned wages next_income
  accounts | balances most_used_account transfers
  wealth   | everything net_worth
  owned    | assets holding belonging_worth best_asset
  prices   | prices price_of inflation price_effect
  due      | debt_order with_person debts cheques dues_share commitments debts_weighed who_owes dues late next_installment debt_free installments_of_month dues_covered cheques_covered
  budgets  | budgets budget_ideas budget_runs_out
  goals    | goals shared_goals
  plan     | saved reserve plan checkin afford capacity health cut_down runs_short a_day extra_money what_now
  +remind  | reminder alert remember
  +debt    | lend create_cheque clear_cheque create_loan pay_installment
  +asset   | buy_asset sell_asset
  +goal    | create_goal goal_deposit edit_goal
  +change  | edit delete delete_record edit_record
  +budget  | budget
  +income  | record_income
  +expense | record_expense
  +transfer | transfer
`);

/** For intents that know several matters: what they read. */
const ofSources = listed(`
  spent    | get_category_breakdown
  accounts | list_accounts
  owned    | list_assets
  prices   | get_market_prices
  due      | list_dong_balances list_installments list_cheques list_upcoming_dues list_recurring
  budgets  | list_budgets
  goals    | list_savings_goals
  plan     | analyze_savings_capacity
`);

const ofForms = listed(`
  +transfer | create_transfer
  +debt     | create_cheque create_installment_payment create_loan
  +asset    | create_asset create_asset_sale
  +remind   | create_reminder
  +budget   | create_budget
  +goal     | create_savings_goal create_goal_contribution
  +change   | edit_transaction delete_transaction
`);

/** Of an intent that is only about one; undefined where that depends. */
export const matterOf = (intent: string | null): string | undefined =>
  intent?.startsWith('help: ') ? 'help' : ofIntents.get(intent ?? '');

/**
 * The first sign that applies decides, so the order of the checks matters: a new transaction, a
 * link to a new debt, an intent with a plus, and only then the form or the first source.
 */
export function matterTold(
  intent: string | null,
  { action, links = [] }: Answer,
  sources: readonly string[],
): string | undefined {
  if (action?.type === 'create_transaction') return action.payload.kind === 'daramad' ? '+income' : '+expense';
  // Debts have a form of their own.
  if (links.some(({ route }) => /^\/app\/talab\b.*[?&](?:new|ask)=/.test(route))) return '+debt';
  const own = matterOf(intent);
  // So "remember" stays '+remind' even where the action is of another type.
  if (own?.startsWith('+')) return own;
  // A form outweighs an intent that only reads: "balances" with create_reminder gives '+remind',
  // and a type not in ofForms gives '+change'. Without an action, no intent and the sources
  // list_assets, list_cheques give 'owned'.
  return action ? (ofForms.get(action.type) ?? '+change') : (own ?? ofSources.get(sources[0] ?? ''));
}
