// Shows an answer of the server, or says why there is none: it is on its way, it failed, or the server has no such call.
import type { ReactNode } from 'react';
import { notOffered, type Offered } from '#core/network/index.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import type { Snapshot } from './server-snapshot.ts';

export interface AnswerViewProps<T> {
  snapshot: Snapshot<Offered<T>>;
  /** What is said where the server has no such call. */
  notOfferedText: string;
  onRetry: () => void;
  children: (value: T) => ReactNode;
}

export function AnswerView<T>({ snapshot: { value, error }, notOfferedText, onRetry, children }: AnswerViewProps<T>) {
  if (value === notOffered) return <EmptyStateView icon="hourglass_empty" title={notOfferedText} />;
  if (value !== undefined) return children(value as T);
  return error ? <NoAnswer error={error} onRetry={onRetry} /> : <LoadingSkeleton padding="none" />;
}
