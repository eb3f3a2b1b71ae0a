/** "+880 1711-000001": in the groups in which people say it. Other countries' numbers stay as they are. */
export const phoneText = (phone: string) => phone.replace(/^(\+880)(\d{4})(\d{6})$/, '$1 $2-$3');
