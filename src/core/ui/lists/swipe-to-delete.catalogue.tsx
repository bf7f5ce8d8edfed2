/*
 * Shows three deletable rows side by side that differ in what they offer. The first has the
 * deletion alone, the others a further action too, and the last one deletes without asking first.
 */
import { useTexts } from '#core/state/language.ts';
import { SwipeToDelete } from './swipe-to-delete.tsx';

export const Rows = () => {
  const t = useTexts();
  const name = t('خرید نان', 'Bread', 'خبز');
  // `as const` keeps the icon and colour as literal types; widened to string they would not fit
  // SwipeAction.
  const share = { key: 'dong', label: t('دنگ', 'Split', 'قسمة'), icon: 'groups', color: 'primary' } as const;
  return (
    <div>
      {['a', 'b', 'c'].map((id, index) => (
        <SwipeToDelete
          key={id}
          itemId={id}
          deletedMessage={t('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة')}
          deletedDetail={name}
          onDelete={async () => {}}
          onPress={() => {}}
          actions={index ? [share] : []}
          deletePolicy={index === 2 ? 'undoOnly' : 'confirmAndUndo'}
        >
          <div className="flex justify-between p-16 text-body">
            <span>{name}</span>
            <span className="font-bold text-danger">{t('۲۵٬۰۰۰', '25,000', '٢٥٬٠٠٠')}</span>
          </div>
        </SwipeToDelete>
      ))}
    </div>
  );
};
