// Changes in groups go to the server at once: only there it shows whether they still fit with what the others did. Each is
// named by its caller, so that one whose answer was lost is not made twice when the person tries again.
import { ExpenseTerms, termsOfExpense } from '#core/model/dong/expense-terms.ts';
import { owedShares, type Shares } from '#core/model/dong/shares.ts';
import { newId } from '#core/model/ids.ts';
import { docOf } from '#core/model/json.ts';
import { amountText } from '#core/model/money.ts';
import { type Doc, requestDateText } from '#core/model/record.ts';
import type { Dong, DongExpense, DongMember, DongShare } from '#core/model/records/dong.ts';
import {
  type ApiResult,
  type Attempt,
  accepted,
  apiPath,
  changeThenRenew,
  post,
  sendEdit,
} from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { deletionOnServer } from '#core/storage/index.ts';
import { expensesApi, groupsApi, membersApi, renewGroups } from './groups.ts';

const change = <T>(groupId: string | undefined, answer: Promise<ApiResult<T>>): Promise<T> =>
  changeThenRenew(answer, () => renewGroups(groupId));

export const addGroup = (id: string, title: string, attempt: Attempt) =>
  change(undefined, groupsApi.create({ id, title }, attempt));

/** @param opened as it was when the person began */
export const renameGroup = (opened: Dong, title: string, attempt: Attempt) =>
  change(opened.id, groupsApi.update(opened, { title: opened.title }, { title }, attempt));

export interface ExpenseEntry {
  readonly title: string;
  readonly payerId: string;
  /** What each bears, the payer included. */
  readonly shares: Shares;
  readonly total: number;
}

const bodyOf = ({ title, payerId, shares, total }: ExpenseEntry) =>
  ExpenseTerms.body(termsOfExpense({ title, mablagh: total, items: owedShares(shares, payerId) }));

/** @param transactionIds what the expense was made from */
export const addExpense = (
  groupId: string,
  id: string,
  entry: ExpenseEntry,
  attempt: Attempt,
  transactionIds: readonly string[] = [],
) => change(groupId, expensesApi.create({ id, dongId: groupId, ...bodyOf(entry), transactionIds }, attempt));

/** @param opened as it was when the person began */
export const editExpense = (opened: DongExpense, entry: ExpenseEntry, attempt: Attempt) =>
  change(opened.dongId, expensesApi.update(opened, ExpenseTerms.body(termsOfExpense(opened)), bodyOf(entry), attempt));

/** @param amount what is paid now, in rials */
export const payShare = ({ id, dongId }: DongExpense, share: DongShare, amount: number, signal: AbortSignal) => {
  // What is paid of a share only grows. So the same payment from the same state is one that was tried before, even if the
  // app has started anew since; and another one from that state did not know of the first.
  const opId = `${share.id} ${share.mablaghPardakhtShode} ${amount}`;
  const payDate = requestDateText(new Date(now()).toISOString());
  const paidBefore = amountText(share.mablaghPardakhtShode);
  const items = [{ id: share.id, mablaghPardakhtShode: amountText(amount), paidBefore, payDate, description: null }];
  return change(dongId, post(accepted, apiPath`/dong-transaction/pay/${id}`, { items }, { opId, signal }));
};

/**
 * One of the two paid the other; what they owed each other is set off.
 * @param net what was open between them, as it was seen
 * @param amount that, without its sign, or a part of it
 */
export const settleWith = ({ id, dongId }: DongMember, net: number, amount: number) =>
  change(
    dongId,
    post(accepted, apiPath`/dong-member/settle/${id}`, { net: amountText(net), amount: amountText(amount) }, newId()),
  );

export const answerInvitation = ({ id, dongId }: DongMember, answer: 'accept' | 'reject') =>
  change(
    dongId,
    post(accepted, answer === 'accept' ? apiPath`/dong-member/accept/${id}` : apiPath`/dong-member/reject/${id}`),
  );

/** How an invitation reached them. Whoever was taken out before is back at once, and hears nothing. */
export type InvitationWay = 'notice' | 'message' | 'none';

function wayOfInvitation({ userExists, notified }: Doc): InvitationWay {
  if (notified === false) return 'none';
  return userExists === true ? 'notice' : 'message';
}

export const inviteMember = (dongId: string, displayName: string, mobile: string, attempt: Attempt) =>
  change(
    dongId,
    post((answer) => wayOfInvitation(docOf(answer)), '/dong-member/invite', { dongId, displayName, mobile }, attempt),
  );

export const makeAdmin = ({ id, dongId }: DongMember) =>
  change(dongId, post(accepted, apiPath`/dong-member/make-owner/${id}`));

export const reactivateMember = ({ id, dongId }: DongMember) =>
  change(dongId, post(accepted, apiPath`/dong-member/reactivate/${id}`));

export const deactivateMember = ({ id, dongId }: DongMember) => change(dongId, membersApi.delete(id));

/** @param opened as they were called when the person began */
export const renameMember = (opened: DongMember, displayName: string, attempt: Attempt) =>
  change(
    opened.dongId,
    sendEdit(opened, { displayName: opened.displayName }, { displayName }, (body) =>
      post(accepted, apiPath`/dong-member/display-name/${opened.id}`, body, attempt),
    ),
  );

const apis = { dong: groupsApi, 'dong-member': membersApi, 'dong-transaction': expensesApi };

export const deletionOf = (resource: keyof typeof apis, id: string, groupId: string) =>
  deletionOnServer({ collection: 'dong', entityId: id, path: apiPath`/${resource}/delete/${id}` }, () =>
    change(groupId, apis[resource].delete(id)),
  );
