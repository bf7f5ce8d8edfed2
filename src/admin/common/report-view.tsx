// A report of the server, or why there is none, and what may stand beside it.
import { type Atom, useAtom, type WritableAtom } from 'jotai';
import type { ReactNode } from 'react';
import { AnswerView } from '#core/live/answer-view.tsx';
import type { Snapshot, SnapshotChange } from '#core/live/server-snapshot.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';

export type ReportAtom<T> = Atom<Snapshot<T>> & WritableAtom<Snapshot<T>, [SnapshotChange<T>], Promise<void>>;

export interface ReportViewProps<T> {
  report: ReportAtom<T>;
  /** What is named where the server has no such report. */
  title: string;
  children: (value: T) => ReactNode;
}

export function ReportView<T>({ report, title, children }: ReportViewProps<T>) {
  const [snapshot, renew] = useAtom(report);
  return (
    <AnswerView notOfferedText={title} onRetry={() => void renew('now')} snapshot={snapshot}>
      {(value) => <>{children(value as T)}</>}
    </AnswerView>
  );
}

export interface NoteProps {
  icon: IconName;
  tone?: 'warning' | 'info';
  title?: string | undefined;
  children?: ReactNode;
}

const looks = { warning: 'bg-warning-soft text-warning', info: 'bg-info-soft text-info' } as const;

/** What somebody should know before they read the figures beside it. */
export const Note = ({ icon, tone = 'warning', title, children }: NoteProps) => (
  <div className={`flex items-start gap-8 rounded-12 px-12 py-10 text-caption ${looks[tone]}`}>
    <Icon className="mt-2 shrink-0" name={icon} size={16} />
    <div className="min-w-0">
      {title && <p className="font-bold">{title}</p>}
      {children}
    </div>
  </div>
);
