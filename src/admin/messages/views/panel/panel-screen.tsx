// One text to many numbers, and who carries messages. Each half has a right of its own.
import { useAtomValue } from 'jotai';
import { Activity, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { StaffPage } from '../../../common/index.ts';
import { BulkTab } from './bulk-tab.tsx';
import { DriverTab } from './driver-tab.tsx';

type Tab = 'bulk' | 'settings';

export function PanelScreen() {
  const t = useTexts();
  const { allows } = useAtomValue(permissionSetProvider);
  const [maySend, maySet] = [allows('sms_bulk_send'), allows('sms_tanzimat')];
  const [chosen, choose] = useState<Tab>('bulk');
  const tab = maySend ? chosen : 'settings';
  return (
    <StaffPage>
      {maySend && maySet && (
        <div className="pt-4 pb-14">
          <SegmentedFilter<Tab>
            onChanged={choose}
            segments={[
              { key: 'bulk', label: t('ارسال انبوه', 'Bulk send', 'إرسال جماعي') },
              { key: 'settings', label: t('تنظیمات', 'Settings', 'الإعدادات') },
            ]}
            selectedKey={tab}
          />
        </div>
      )}
      {/* A look at the settings must not lose what was written. */}
      {maySend && (
        <Activity mode={tab === 'bulk' ? 'visible' : 'hidden'}>
          <BulkTab />
        </Activity>
      )}
      {maySet && tab === 'settings' && <DriverTab />}
    </StaffPage>
  );
}
