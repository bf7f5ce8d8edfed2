// The page of somebody who once had assets: what they bought and sold is still there.
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { HistoryList } from './history-list.tsx';

export const AllSold = () => (
  <div className="flex flex-col gap-16">
    <p className="flex items-center gap-12 rounded-16 bg-primary/8 p-14 text-body">
      <Icon className="text-primary" name="inventory_2" size={22} />
      {useTexts()(
        'همه‌ی دارایی‌های تو فروخته شده‌اند. تاریخچه‌ی خرید و فروش‌ات اینجا محفوظ است.',
        'You have sold all of your assets. Your full buy and sell history is kept here.',
        'لقد بعت جميع أصولك. سجل عمليات الشراء والبيع الكامل محفوظ هنا.',
      )}
    </p>
    <HistoryList />
  </div>
);
