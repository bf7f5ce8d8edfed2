// Shows an answer of the server, or says why there is none: it is on its way, it failed, or the server has no such call.
import type { ReactNode } from 'react';
import { errorMessageOf, notOffered, type Offered } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView, ErrorStateView, OfflineDataNotice } from '#core/ui/messages/state-panels.tsx';
import type { Snapshot } from './server-snapshot.ts';

export interface AnswerViewProps<T> {
  snapshot: Snapshot<Offered<T>>;
  /** What is said where the server has no such call. */
  notOfferedText: string;
  onRetry: () => void;
  children: (value: T) => ReactNode;
}

export function AnswerView<T>({ snapshot: { value, error }, notOfferedText, onRetry, children }: AnswerViewProps<T>) {
  const t = useTexts();
  if (value === notOffered) return <EmptyStateView icon="hourglass_empty" title={notOfferedText} />;
  if (value !== undefined) return children(value as T);
  if (!error) return <LoadingSkeleton padding="none" />;
  if (error.kind === 'network') return <OfflineDataNotice />;
  if (error.kind === 'notFound') return <ErrorStateView kind="notFound" />;
  return <ErrorStateView message={errorMessageOf(t, error)} onRetry={onRetry} />;
}
