// Both pictures are white. The node that shows them gives them their colour.

/** A panel with round corners, 59 x 104 px. */
export const mBgBase64 =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAADsAAABoBAMAAAC9EZXZAAAAMFBMVEVMaXH////////////////////////////////////////////////////////////6w4mEAAAAD3RSTlMA8RsI2GAR9LDKe+N3zq7N8BduAAAACXBIWXMAAAsTAAALEwEAmpwYAAAAtElEQVRIie2XoRJBYRCFz7hNko0ZuiIbwRvwBq5wu6AruuABvJMXcAPZysysuX8RnN19gf3q1076DgA0x4P+sX/UKMzHShnOOtu7cKt67fTUsvqeANXN1HoG+rbVD7B19KvGxtG6xsnTLVaeXoIM9mMH9ZDUDMlZGJKzMCRnYUjOwpCchSE5C0NyFobkLAzxY3AQpeTT022UsUEEBwldmfVeAjzI9yj+sTCuw6hcB6C5m8fjC9vQ2rpIf/gAAAAAAElFTkSuQmCC';

/** A frame with round corners, 20 x 20 px. */
export const mFrameBase64 =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAABQAAAAUBAMAAAB/pwA+AAAAMFBMVEVMaXH////////////////////////////////////////////////////////////6w4mEAAAAD3RSTlMA7A5BMfN915qswCQLJtGRC5tuAAAACXBIWXMAAAsTAAALEwEAmpwYAAAAfUlEQVQImWNgYGBuj/9aYcDAwMDAu/7/////f21gYGAw/JhygMdNXpiBgVd+EkhO8+MGBq6fIBYDw/wFDPZCEKbiZ4b+BAiT7QdDvQOEyfKdIf4AhMn0leE/hMXA8B+ZGa8AV4CkDckwJCuQLOZGOAfsSCawIxm4EU6HewgAreMyiwPMFLAAAAAASUVORK5CYII=';
