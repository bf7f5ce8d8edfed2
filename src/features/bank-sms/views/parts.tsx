// What stands on the pages of other features. Its code comes when it is first shown.
import { type ComponentProps, lazy, Suspense } from 'react';

/** On the page of an account: what its bank wrote, and how it is linked. */
export const AccountMessages = lazy(() =>
  import('./account-section.tsx').then((module) => ({ default: module.AccountMessages })),
);
/** At the head of the form of a recorded transaction. */
export const TransactionNote = lazy(() =>
  import('./transaction-note.tsx').then((module) => ({ default: module.TransactionNote })),
);
/** Under the accounts on home: those whose messages are not read yet. */
export const AccountAlerts = lazy(() =>
  import('./home-alerts.tsx').then((module) => ({ default: module.AccountAlerts })),
);
const Senders = lazy(() =>
  import('./senders/account-senders.tsx').then((module) => ({ default: module.AccountSenders })),
);
const Missed = lazy(() => import('./review/history-review.tsx').then((module) => ({ default: module.HistoryReview })));
const Declined = lazy(() => import('./declined-senders.tsx').then((module) => ({ default: module.DeclinedSenders })));

/** The numbers that write for one account, in a form or a flow. */
export const SendersOfAccount = (props: ComponentProps<typeof Senders>) => (
  <Suspense>
    <Senders {...props} />
  </Suspense>
);

/** What the banks wrote in the last three months and nobody recorded. */
export const MissedMessages = (props: ComponentProps<typeof Missed>) => (
  <Suspense>
    <Missed {...props} />
  </Suspense>
);

/** Below the switches for bank messages: whoever was declined can be taken back. */
export const DeclinedSenders = () => (
  <Suspense>
    <Declined />
  </Suspense>
);
