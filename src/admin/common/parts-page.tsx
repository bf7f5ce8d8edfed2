// A tool with several parts, of which one is in view.
import { useAtomValue } from 'jotai';
import { Activity, type ComponentType, type ReactNode, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { StaffPage } from './staff-page.tsx';

export interface Part {
  readonly key: string;
  readonly icon: IconName;
  readonly label: TextTriple;
  /** Where not everybody who opens the tool may see it. */
  readonly right?: string;
  readonly View: ComponentType;
}

interface PartsPageProps {
  /** What the choice among them is called. */
  label: TextTriple;
  parts: readonly Part[];
  /** For somebody who may see none of them. */
  nothing?: ReactNode;
}

export function PartsPage({ label, parts, nothing }: PartsPageProps) {
  const t = useTexts();
  const { allows } = useAtomValue(permissionSetProvider);
  const open = parts.filter(({ right }) => right === undefined || allows(right));
  const [chosen, setChosen] = useState(open[0]?.key);
  const [visited, setVisited] = useState<ReadonlySet<string>>(new Set());
  const present = open.find(({ key }) => key === chosen) ?? open[0];
  const top = useRef<HTMLDivElement>(null);
  const choose = (key: string) => {
    top.current?.closest('main')?.scrollTo(0, 0);
    setVisited(new Set([...visited, present!.key, key]));
    setChosen(key);
  };
  return (
    <StaffPage>
      <div ref={top} />
      {open.length > 1 && (
        <BelowHeader>
          <SegmentedFilter
            expand={false}
            label={t(...label)}
            onChanged={choose}
            segments={open.map((part) => ({ key: part.key, icon: part.icon, label: t(...part.label) }))}
            selectedKey={present!.key}
          />
        </BelowHeader>
      )}
      {!present && nothing}
      {/* A glance at another part loses nothing that was typed. */}
      {open.map(({ key, View }) =>
        key === present?.key || visited.has(key) ? (
          <Activity key={key} mode={key === present?.key ? 'visible' : 'hidden'}>
            <div className="pt-12">
              <View />
            </div>
          </Activity>
        ) : null,
      )}
    </StaffPage>
  );
}
