// The first steps with the app, and how far somebody has come with them.
import type { SetupStage, SetupTaskId } from '#core/model/enums.ts';

export interface SetupFacts {
  readonly allows: (permission: string) => boolean;
  /** Without the empty purse with which every household begins. */
  readonly accounts: number;
  /** An account besides that purse, whatever is in it. */
  readonly hasOwnAccount: boolean;
  readonly transactions: number;
  /** Anything else of which home can tell, such as a cheque or gold. */
  readonly hasOthers: boolean;
  /** Undefined where the phone's messages cannot be read. */
  readonly readsMessages: boolean | undefined;
  /** Undefined while it is not known, and where a fingerprint cannot be used. */
  readonly hasFingerprint: boolean | undefined;
  readonly hasOwnLayout: boolean | undefined;
  /** The browser can, and the person has not put it off. */
  readonly isInstallOffered: boolean;
  readonly isDismissed: boolean;
}

export interface SetupTask {
  readonly id: SetupTaskId;
  readonly isDone: boolean;
}

/** Those that concern this person, in the order in which they help. */
export function setupTasks(facts: SetupFacts): readonly SetupTask[] {
  const { allows, readsMessages, hasOwnAccount, transactions, hasFingerprint, hasOwnLayout, isInstallOffered } = facts;
  const tasks: readonly { id: SetupTaskId; isDone: boolean | undefined }[] = [
    { id: 'transaction', isDone: allows('transaction_create') ? transactions > 0 : undefined },
    { id: 'account', isDone: allows('hesab_banki_create') ? hasOwnAccount : undefined },
    { id: 'bankSms', isDone: allows('sms_sender_list') ? readsMessages : undefined },
    { id: 'lock', isDone: hasFingerprint },
    { id: 'layout', isDone: hasOwnLayout },
    // Who has the app among those of the phone is not told that it could be there.
    { id: 'install', isDone: isInstallOffered ? false : undefined },
  ];
  return tasks.flatMap(({ id, isDone }) => (isDone === undefined ? [] : [{ id, isDone }]));
}

/** With so many transactions nobody is a beginner. */
const enough = 10;

export function stageOf(facts: SetupFacts): SetupStage {
  const { accounts, transactions, hasOthers, isDismissed } = facts;
  if (accounts + transactions === 0 && !hasOthers) return 'blank';
  const isDone = isDismissed || setupTasks(facts).every((task) => task.isDone);
  return isDone || transactions >= enough ? 'established' : 'starting';
}
