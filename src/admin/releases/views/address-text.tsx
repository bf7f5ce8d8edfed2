/** An address is read from left to right, beginning where everything else on the page does. */
export const AddressText = ({ children }: { children: string }) => (
  <p className="text-caption wrap-anywhere text-text-muted rtl:text-right" dir="ltr">
    {children}
  </p>
);
