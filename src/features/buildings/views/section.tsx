// A part of a building's page: a heading with the way to a new entry, and what there is, the first ones at first.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import type { Snapshot } from '#core/live/server-snapshot.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';

export interface AnswerProps<T> {
  answer: Snapshot<readonly T[]>;
  /** What to say without a connection. */
  failed: string;
  empty: { readonly title: string; readonly message?: string };
  row: (item: T) => ReactNode;
  /** The first ones, until asked for more. */
  shown?: 'first' | 'all';
}

export interface SectionProps<T> extends AnswerProps<T> {
  icon: IconName;
  title: string;
  add?: { readonly label: string; readonly onPress: () => void } | false;
}

export const Section = <T extends { readonly id: string }>({ icon, title, add, ...answer }: SectionProps<T>) => (
  <section>
    <SectionHeading
      icon={icon}
      title={title}
      trailing={
        add && <AppButton icon="add" iconOnly label={add.label} onPress={add.onPress} size="sm" variant="tertiary" />
      }
    />
    <AnswerList {...answer} />
  </section>
);

/** What the server said, or that it is on its way, or could not be asked. */
export function AnswerList<T extends { readonly id: string }>({
  answer,
  failed,
  empty,
  row,
  shown = 'first',
}: AnswerProps<T>) {
  const t = useTexts();
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  const { value: items, error } = answer;
  if (!items) {
    if (!error) return <LoadingSkeleton blocks={1} padding="none" />;
    return <p className="text-body text-text-muted">{error.kind === 'network' ? failed : errorMessageOf(t, error)}</p>;
  }
  return (
    <>
      {shown === 'all' ? items.map(row) : <ShowMoreList collapsedCount={5}>{items.map(row)}</ShowMoreList>}
      {items.every(({ id }) => deleted.has(id)) && <EmptyNotice {...empty} />}
    </>
  );
}
