// The frame of both reminder forms: the title of the reminder, what else is asked, and saving.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { AppSheetFrame, useCloseSheet } from '#core/ui/messages/overlays.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { saySaved, titleLabel } from './texts.ts';

interface ReminderSheetProps {
  heading: string;
  title: string;
  onTitled: (title: string) => void;
  keep: () => Promise<unknown>;
  children: ReactNode;
}

export function ReminderSheet({ heading, title, onTitled, keep, children }: ReminderSheetProps) {
  const t = useTexts();
  const close = useCloseSheet();
  const { busy, save } = useSaving();
  const finish = () => {
    close();
    saySaved(t);
  };
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          missing={[!title.trim() && titleLabel(t)]}
          onCancel={() => close()}
          onSave={() => void save(keep, finish)}
          saving={busy}
        />
      }
      title={heading}
    >
      <div className="flex flex-col gap-14">
        <AppTextField label={titleLabel(t)} onChanged={onTitled} required value={title} />
        {children}
      </div>
    </AppSheetFrame>
  );
}
