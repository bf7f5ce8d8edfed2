// All tools by their names, as the intents and the office know them.
import type { Tool } from './tool.ts';
import { accountTools } from './tools/accounts.ts';
import { affordTools } from './tools/afford.ts';
import { assetDrafts } from './tools/asset-drafts.ts';
import { assetTools } from './tools/assets.ts';
import { belongingTools } from './tools/belongings.ts';
import { budgetTools } from './tools/budgets.ts';
import { debtDrafts } from './tools/debt-drafts.ts';
import { debtTools } from './tools/debts.ts';
import { deedTools } from './tools/deeds/index.ts';
import { dueTools } from './tools/dues.ts';
import { goalTools } from './tools/goals.ts';
import { heldRecords } from './tools/held-records.ts';
import { incomeTools } from './tools/incomes/index.ts';
import { ledgerTools } from './tools/ledger/index.ts';
import { monthTools } from './tools/months.ts';
import { outlookTools } from './tools/outlook.ts';
import { planDrafts } from './tools/plan-drafts.ts';
import { recordDrafts } from './tools/record-drafts.ts';
import { savingTools } from './tools/saving.ts';
import { spendingTools } from './tools/spending.ts';
import { talkTools } from './tools/talk.ts';
import { thingTools } from './tools/things/index.ts';
import { toldDrafts } from './tools/told-drafts.ts';
import { transactionDrafts } from './tools/transaction-drafts.ts';
import { wealthTools } from './tools/wealth.ts';

/**
 * The groups are copied into one object when the module loads. If two groups use the same name,
 * the later spread silently wins, so the order of the lines matters as soon as names collide. Each
 * key is written in its own group, as list_accounts is in accountTools, and renaming it there
 * renames it here. The type keeps names as plain strings, so the compiler will not point out a
 * caller that still uses the old name. A new group works only once it is both imported and spread
 * here.
 */
export const tools: Readonly<Record<string, Tool>> = {
  ...spendingTools,
  ...accountTools,
  ...wealthTools,
  ...assetTools,
  ...belongingTools,
  ...dueTools,
  ...debtTools,
  ...outlookTools,
  ...monthTools,
  ...budgetTools,
  ...goalTools,
  ...savingTools,
  ...transactionDrafts,
  ...planDrafts,
  ...assetDrafts,
  ...debtDrafts,
  ...recordDrafts,
  ...toldDrafts,
  ...heldRecords,
  ...talkTools,
  ...thingTools,
  ...ledgerTools,
  ...incomeTools,
  ...deedTools,
  ...affordTools,
};
