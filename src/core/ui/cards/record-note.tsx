// Says of a record where it belongs, such as of an expense that it paid an installment.
import type { ReactNode } from 'react';
import { Icon, type IconName } from '../icons/icon.tsx';

export const RecordNote = ({ icon, children }: { icon: IconName; children: ReactNode }) => (
  <p className="flex items-center gap-8 rounded-12 bg-info-soft px-12 py-10 text-caption text-info">
    <Icon name={icon} size={18} />
    <span className="min-w-0">{children}</span>
  </p>
);
