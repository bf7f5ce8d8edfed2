// All tools by their names, as the intents and the office know them.
import type { Tool } from './tool.ts';
import { draftTools } from './tools/drafts.ts';
import { dueTools } from './tools/dues.ts';
import { findTools } from './tools/find.ts';
import { moneyTools } from './tools/money.ts';
import { outlookTools } from './tools/outlook.ts';
import { spendingTools } from './tools/spending.ts';
import { talkTools } from './tools/talk.ts';

export const tools: Readonly<Record<string, Tool>> = {
  ...spendingTools,
  ...findTools,
  ...moneyTools,
  ...dueTools,
  ...outlookTools,
  ...draftTools,
  ...talkTools,
};
